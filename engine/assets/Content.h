#pragma once

/// Makes the content known that lies beside the program or where the project keeps it, and the templates of the screens.
void AddContent();
