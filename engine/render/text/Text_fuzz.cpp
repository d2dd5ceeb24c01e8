// Lays out any text in any room, as names and messages come from other players.
#include "engine/render/canvas/Atlas.h"
#include "engine/render/text/TextBlock.h"
#include "engine/render/text/TextShape.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  // The first four bytes choose the settings and the room, and the rest is the text, which may be
  // empty.
  if (size < 4 || size > 200) return 0;
  // One byte sets both wrapping and the limit of lines: even values wrap with 0 or 2, odd ones
  // don't and have 1 or 3.
  TextFlow flow{.size = 20, .maxSize = float(data[0] % 3) * 20, .wrap = data[1] % 2 == 0, .maxLines = data[1] % 4};
  flow.align = TextAlign(data[2] % 3);
  TextBlock block;
  block.Set(std::string_view(reinterpret_cast<const char*>(data + 4), size - 4), data[2] % 2 == 0);
  const TextLayout& layout = block.Layout(flow, {float(data[3]), float(data[0])});
  // Begins before the text and goes on beyond its end, to try indexes without a letter too.
  for (int index = -1; index <= int(size); index++) {
    Area caret = layout.CaretAt(index);
    layout.LinkAt({caret.x, caret.y});
    int found = layout.IndexAt({caret.x, caret.y});
    if (found < 0 || found > int(block.Shaped().marked.text.size())) __builtin_trap();
  }
  Shape shape;
  AddText(shape, block.Shaped(), layout, {0, 0}, 1, {});
  Atlas::Get().BeginFrame();
  return 0;
}
