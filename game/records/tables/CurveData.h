#pragma once
#include "engine/base/Findings.h"
#include "engine/base/Json.h"
#include "engine/base/OrderedMap.h"

/// A number for each level, in the order of the table's rows.
struct CurveData {
  std::string name;
  OrderedMap<int, float> values;

  /// A level without a value reads the last row's, an empty curve reads 0.
  float operator[](int level) const;
  bool operator==(const CurveData&) const = default;
  DESCRIBE(CurveData, Nothing, FIELDS(name, values))
};

/// An empty one where the list has none at that place.
const CurveData& CurveAt(const std::vector<CurveData>& curves, int place);

/// The first column holds the levels, each further one is a curve. Text behind the last line break isn't read.
Findings ReadCurveData(std::string_view text, std::vector<CurveData>& out);
