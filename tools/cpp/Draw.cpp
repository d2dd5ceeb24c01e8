// main() of the programs that draw files for the game: `draw_thumbnails OUT`.
#include <filesystem>
#include <iostream>

void DrawInto(const std::filesystem::path& out);

int main(int argc, char** argv) {
  if (argc != 2) {
    std::cerr << argv[0] << " OUT\n";
    return 2;
  }
  try {
    std::filesystem::create_directories(argv[1]);
    DrawInto(argv[1]);
  } catch (const std::exception& failure) {
    std::cerr << failure.what() << "\n";
    return 1;
  }
}
