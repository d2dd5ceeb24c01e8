#pragma once
#include "engine/base/Findings.h"
#include "engine/base/Json.h"
#include "engine/base/OrderedMap.h"

/// A number for each level, in the order of the table's rows.
struct CurveData {
  std::string name;
  OrderedMap<int, float> values;

  /// For a level without a value it gives the last row's number, and for an empty curve 0.
  float operator[](int level) const;
  bool operator==(const CurveData&) const = default;
  DESCRIBE(CurveData, Nothing, FIELDS(name, values))
};

/// Gives an empty curve if the list has none at this index.
const CurveData& CurveAt(const std::vector<CurveData>& curves, int place);

/// Reads a CSV text. The first column has the levels, and each other column is a curve. What follows the last line break is
/// ignored.
Findings ReadCurveData(std::string_view text, std::vector<CurveData>& out);
