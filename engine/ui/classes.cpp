/*
 * Registers the module's components in one call, so that templates can name them; a new one needs
 * its header and its class name here.
 */
#include "engine/objects/Classes.h"

#include "engine/ui/CameraImage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/ImageEffect.h"
#include "engine/ui/Label.h"
#include "engine/ui/LightEffects.h"
#include "engine/ui/ParticleImage.h"
#include "engine/ui/SafeArea.h"
#include "engine/ui/Shapes.h"
#include "engine/ui/Ui.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/layout/Lines.h"

void RegisterUi() {
  RegisterClasses<Canvas, Raycaster, CanvasGroup, Image, Label, RawImage, CameraImage, ParticleImage, MovingShine, HueTurn,
                  HitArea, Mask, SafeArea, ImageEffect>();
  // CaretMarks is listed although InputField adds it in code; Control, the base of Button, Toggle
  // and InputField, isn't.
  RegisterClasses<InputField, CaretMarks, Button, Toggle, Slider, ScrollView>();
  RegisterClasses<Row, Column, Grid, Fit, LayoutItem>();
}
