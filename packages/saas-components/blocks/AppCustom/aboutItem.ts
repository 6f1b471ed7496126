import type { CustomContentItem, CustomParams } from './customContent.types'

/** For card holders, paid, free. */
const LABELS = ['mrl.204706', 'mrl.213212190776365056', 'mrl.204705']
const COMPETITION = 13

interface AboutItem {
  payLabel?: string
  showStarBar: boolean
  showStudyTimes: boolean
}

/** What stands under an item's title: its price label takes the place of its rating, but beside a video there is room for both, and a price always shows. */
export function aboutItem(
  { dataType, label }: Pick<CustomContentItem, 'dataType' | 'label'>,
  { showPaymentInfo, showMarking, showStudyTimes }: CustomParams,
  { isPayOpen, isVideo }: { isPayOpen: boolean; isVideo?: boolean },
): AboutItem {
  const price = label === undefined ? undefined : LABELS[label]
  return {
    payLabel: isPayOpen && (isVideo || showPaymentInfo) ? price : undefined,
    showStarBar: Boolean(showMarking) && (isVideo || !showPaymentInfo || !price) && dataType !== COMPETITION,
    showStudyTimes: Boolean(showStudyTimes),
  }
}
