/* Addresses that tenants open to guests: of the computers' site (pc) and of the app. */

export const appSkillIdentificationUrl = '/paasrend/1675683069762457602'
export const appKnowledgeCaseUrl = '/paasrend/1832983938352214017'

// No page needs these yet.

export const pcSkillIdentificationUrl =
  'paas-container?paasurl=website%2F1672800560939220994%2Fdefault%3Fscreen%3Ddesktop'
export const pcKnowledgeCaseUrl = 'website/1814128876051357698/default?screen=desktop&type=4&useType=portal'
export const pcKnowledgeCasePreviewUrl = 'website/626747592050499585/default?screen=desktop&type=4&useType=portal'
