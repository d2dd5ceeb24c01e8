#include "game/ui/framework/lists/RecyclingList.h"

#include <algorithm>

#include "engine/objects/World.h"

void RecyclingList::OnCreate() {
  m_scroll = object->Get<ScrollView>();
  int axis = Axis();
  RectValues values;
  values.anchorMin[1 - axis] = 0;
  values.anchorMax[1 - axis] = 1;
  values.anchorMin[axis] = values.anchorMax[axis] = values.pivot[axis] = StartsHigh() ? 1 : 0;
  values.sizeDelta = {0, 0};
  m_scroll->content()->rect()->SetValues(values);
  m_scroll->moved.Connect(this, [this] { Cover(); });
  ReloadData(false);
}

float RecyclingList::GetCellSize(int index) const { return TemplateFor(index)->nodes.front().rect.sizeDelta[Axis()]; }

float RecyclingList::Edge(bool atStart) const {
  bool high = atStart == StartsHigh();
  if (Axis() == 1) return float(high ? contentPadding.top : contentPadding.bottom);
  return float(high ? contentPadding.right : contentPadding.left);
}

float RecyclingList::Scrolled() const {
  int axis = Axis();
  const Rect& content = *m_scroll->content()->rect();
  Area view = m_scroll->viewport()->rect()->Local(), area = content.Local();
  float low = content.PivotInParent()[axis] + area.corner()[axis] - view.corner()[axis];
  return StartsHigh() ? low + area.size()[axis] - view.size()[axis] : -low;
}

void RecyclingList::Measure() {
  int perLine = PerLine(), lines = (ItemCount() + perLine - 1) / perLine;
  m_lines.Measure(lines, {Edge(true), spacing, Edge(false)}, [&](int line) { return GetCellSize(line * perLine); });
  FitContent();
}

/// The content is never shorter than the view. Otherwise a short list wouldn't stay at its start.
void RecyclingList::FitContent() {
  int axis = Axis();
  m_scroll->content()->rect()->SetSize(axis, std::max(m_lines.length(), m_scroll->viewport()->rect()->size()[axis]));
}

void RecyclingList::OnResize() {
  if (!m_scroll) return;
  FitContent();
  Cover();
}

void RecyclingList::ReloadData(bool isReset) {
  if (!m_scroll) return;
  Measure();
  if (isReset) {
    for (const Cell& cell : std::exchange(m_cells, {})) world().Destroy(cell.object);
    m_scroll->SetPosition(Axis(), StartsHigh() ? 1 : 0);
  }
  for (size_t i = 0; i < m_cells.size(); i++) Bind(i, m_cells[i].index);
  Cover();
}

void RecyclingList::SetPosition(int index) {
  if (!m_scroll) return;
  int axis = Axis(), line = index / PerLine();
  float place = index > 0 && line > 0 && line < m_lines.count() ? m_lines.Start(line) - spacing : 0;
  float hidden = m_scroll->content()->rect()->size()[axis] - m_scroll->viewport()->rect()->size()[axis];
  float share = hidden > 0 ? Clamp01(place / hidden) : 0;
  m_scroll->SetPosition(axis, StartsHigh() ? 1 - share : share);
  Cover();
}

void RecyclingList::SetContentRendering(bool shown) {
  if (m_scroll) m_scroll->viewport()->SetActive(shown);
}

std::vector<Ref<Object>> RecyclingList::Cells() const {
  std::vector<Ref<Object>> cells;
  for (const Cell& cell : m_cells)
    if (cell.object) cells.push_back(cell.object);
  return cells;
}

/// Uses cells again, or makes new ones, until each visible item has one.
void RecyclingList::Cover() {
  float view = m_scroll->viewport()->rect()->size()[Axis()], hidden = m_scroll->content()->rect()->size()[Axis()] - view;
  float from = std::clamp(Scrolled(), 0.f, std::max(0.f, hidden)) - activePadding;  // the place where the list will come to rest
  CellLine::Span needed = m_lines.Between(from, from + view + 2 * activePadding);
  int perLine = PerLine(), lines = int(m_cells.size()) / perLine, first = m_cells.empty() ? 0 : m_cells.front().index / perLine;
  bool isCovered = needed.first >= first && needed.end <= first + lines;
  if (isCovered || needed.first == needed.end) return;
  lines = std::max(lines, needed.end - needed.first);
  m_cells.resize(size_t(lines * perLine));
  Rebind(std::clamp(needed.first, 0, std::max(0, m_lines.count() - lines)) * perLine);
}

/// Gives the cells new items. Each cell changes only once, however far the list has moved.
void RecyclingList::Rebind(int first) {
  int count = int(m_cells.size()), shift = m_cells.front().index < 0 ? 0 : first - m_cells.front().index;
  if (shift > 0 && shift < count) std::rotate(m_cells.begin(), m_cells.begin() + shift, m_cells.end());
  if (shift < 0 && -shift < count) std::rotate(m_cells.begin(), m_cells.end() + shift, m_cells.end());
  for (size_t i = 0; i < m_cells.size(); i++)
    if (int index = first + int(i); m_cells[i].index != index) Bind(i, index);
}

void RecyclingList::Bind(size_t place, int index) {
  Cell& cell = m_cells[place];
  if (cell.object && cell.index != index) OnCellLeaves(*cell.object);
  cell.index = index;
  if (index >= ItemCount()) {
    if (cell.object) cell.object->SetActive(false);
    return;
  }
  if (std::type_index kind = KindOf(index); !cell.object || cell.kind != kind) {
    world().Destroy(cell.object);
    cell.kind = kind;
    cell.object = world().Instantiate(TemplateFor(index), m_scroll->content(), [this](Object& made) {
      if (m_injector) m_injector->InjectAllComponents(made);
    });
    OnCellMade(*cell.object);
  }
  Ref<Object> shown = cell.object;
  shown->SetActive(true);
  ShowItem(index, *shown);
  if (shown->parent() == m_scroll->content()) Place(*shown, index);  // otherwise the player is dragging it
}

void RecyclingList::Place(Object& cell, int index) const {
  int axis = Axis(), across = 1 - axis, perLine = PerLine();
  bool high = StartsHigh();
  RectValues values = cell.rect()->values();
  Vec2 low(contentPadding.left, contentPadding.bottom), top(-contentPadding.right, -contentPadding.top);
  float start = m_lines.Start(index / perLine), size = GetCellSize(index);
  values.anchorMin[axis] = values.anchorMax[axis] = high ? 1 : 0;
  low[axis] = high ? -start - size : start;
  top[axis] = low[axis] + size;
  values.anchorMin[across] = 0;
  values.anchorMax[across] = 1;
  if (perLine > 1) {  // the first is on the left or at the top
    float width = TemplateFor(index)->nodes.front().rect.sizeDelta[across], offset = float(index % perLine) * (width + spacing);
    values.anchorMin[across] = values.anchorMax[across] = across == 1 ? 1 : 0;
    low[across] = across == 1 ? top[across] - offset - width : low[across] + offset;
    top[across] = low[across] + width;
  }
  values.SetOffsets(low, top);
  cell.rect()->SetValues(values);
}
