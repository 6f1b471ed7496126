import { bilingual, type GuestCall } from '~/local/site/types'

/** What the sample company has set for the area. Tests change it with `site.state('knowledge settings', makeAreaSettings)`. */
export const makeAreaSettings = () => ({
  isOpen: true,
  showsCommunities: true,
  /** An outside service puts the feed in an order of the member's own. */
  isPersonal: false,
  /** Comments show once somebody has looked at them. */
  isAudited: false,
  /** Rewards are given in points. */
  rewards: bilingual(
    {
      shareSwitch: '1',
      integralReward1: 5,
      integralReward2: 10,
      integralReward3: 20,
      integralRewardCustom: 1,
    },
    { integralRewardText: ['好内容值得鼓励', 'Good articles deserve a reward'] },
  ),
})
export const areaSettings = ({ state }: Pick<GuestCall, 'state'>) => state('knowledge settings', makeAreaSettings)
