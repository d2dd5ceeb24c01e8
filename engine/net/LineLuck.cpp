#include "engine/net/BadNetwork.h"

std::vector<double> LineLuck::Arrivals() {
  if (m_random.Float() < m_line.loss) return {};
  if (m_random.Float() >= m_line.doubles) return {Delay()};
  return {Delay(), Delay()};
}
