import { isPreview } from '@/common/platform/pageMode'
import { getModuleCoverUrl } from '@/common/settings/addresses'
import type { CourseRule } from '@/contracts/course'
import type { PlayerConfig, PlayerOptions } from '@/contracts/players'
import { isAtEnd } from '../CAudio/playPositions'

const DEFAULTS = {
  start: 0,
  playsinline: true,
  height: 260,
  muted: false,
  autoplay: true,
  controls: true,
  language: 'zh-CN',
  type: 'video/mp4',
  orientionNum: 0,
}

/** Before a course is published its own rule doesn't count. All values are texts. */
const PREVIEW_RULE: CourseRule = {
  processRule: { playSpeedSwitch: '1', TIME_PLAY: '1', VIDEO_PALY_THRESHOLD: '80', VIDEO_PROCESS_THRESHOLD: '80' },
  courseTime: { courseCompletionRules: '10', maximumLengthAvailable: '100', maximumCumulativeLearningDuration: '44' },
}

export const isLocalMedia = ({ sources }: Pick<PlayerOptions, 'sources'>): boolean =>
  sources.some(({ src }) => src.startsWith('file:'))

interface Surroundings {
  isWeb: boolean
  playerType?: string
  playerConfig: PlayerConfig
  cloudFileOpenFlag: boolean
  isConnected: boolean
}

/** What a concrete player gets: the page's record stays as it is. */
export function effectiveOptions(
  page: PlayerOptions,
  { isWeb, playerType, playerConfig, cloudFileOpenFlag, isConnected }: Surroundings,
): PlayerOptions {
  const cover = playerType === 'h5' ? page.poster : page.imgCover || page.poster
  return {
    ...DEFAULTS,
    cloudFileOpenFlag,
    ...page,
    imgCover: isWeb ? cover || getModuleCoverUrl('', 'video') : page.imgCover,
    // Without a network only the file on the phone plays.
    sourcesList: isLocalMedia(page) && !isConnected ? [] : page.sourcesList,
    playerConfig,
    // A phone's player learns its length too late.
    ...(isAtEnd(page.start, page.totalTime) && { start: 0 }),
    ...(isPreview() && { courseRule: PREVIEW_RULE, start: '0' }),
  }
}
