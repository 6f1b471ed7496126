import type { CustomContentItem, CustomParams } from './customContent.types'

/** For card holders, paid, free. */
const LABELS = ['mrl.204706', 'mrl.213212190776365056', 'mrl.204705']
const COMPETITION = 13

interface AboutItem { payLabel?: string; showStarBar: boolean; showStudyTimes: boolean }

/** What stands under an item's title: its price label takes the place of its rating. */
export function aboutItem({ dataType, label }: Pick<CustomContentItem, 'dataType' | 'label'>, { showPaymentInfo, showMarking, showStudyTimes }: CustomParams, isPayOpen: boolean): AboutItem {
  const payLabel = showPaymentInfo && label !== undefined ? LABELS[label] : undefined
  return { payLabel: isPayOpen ? payLabel : undefined, showStarBar: Boolean(showMarking) && !payLabel && dataType !== COMPETITION, showStudyTimes: Boolean(showStudyTimes) }
}
