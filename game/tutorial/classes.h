#pragma once

void RegisterTutorial();
