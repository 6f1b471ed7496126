/**
 * Gathers filter choices, period labels and status styles as message keys, which have to be
 * translated before they are shown. Keys used in several tables are named once at the top, so the
 * tables agree on the wording. In the filter lists, values are what a choice stands for.
 */
interface Filter {
  name: string
  value: number | string
}
/**
 * The empty value means no restriction, which sets it apart from the numbered choices.
 */
const ALL: Filter = { name: 'mrl.common.property.all', value: '' }
const [LESSON, LIVE, CLASS_LESSON] = [
  'mrl.train.110401',
  'mrl.common.property.resourcetype.06',
  'mrl.authorization.type.05',
] as const
const [WAITING, RUNNING, ENDED] = [
  'mrl.common.property.state.05',
  'mrl.common.property.state.09',
  'mrl.common.property.state.24',
] as const

/** Message keys that the pages and blocks of the centres share. */
const businessType: Readonly<Record<number, string>> = { 1: LESSON, 2: LIVE, 3: CLASS_LESSON, 4: LIVE }
/**
 * businessType and businessTypeMap are the same object under two names. Types 2 and 4 share one
 * label, which is why the combined filter carries both numbers in one string.
 */
export const centerConstants = {
  filtersStatus: [
    ALL,
    { name: WAITING, value: 1 },
    { name: RUNNING, value: 2 },
    { name: ENDED, value: 3 },
  ] as readonly Filter[],
  filtersType: [
    ALL,
    { name: LESSON, value: 1 },
    { name: LIVE, value: 2 },
    { name: CLASS_LESSON, value: 3 },
  ] as readonly Filter[],
  /** Here both kinds of live are one choice. */
  infoBusinessType: [
    ALL,
    { name: LESSON, value: 1 },
    { name: LIVE, value: '2,4' },
    { name: CLASS_LESSON, value: 3 },
  ] as readonly Filter[],
  /** The period of a figure. */
  rangeMap: ['mrl.common.property.110412', 'mrl.common.property.110413', 'mrl.common.property.110414'] as const,
  businessType,
  businessTypeMap: businessType,
  pcScheduleStatus: {
    1: { text: WAITING, colorClass: 'black' },
    2: { text: RUNNING, colorClass: 'blue' },
    3: { text: ENDED, colorClass: 'gray' },
  },
  appScheduleStatus: {
    1: { text: WAITING, colorClass: 'yellow' },
    2: { text: RUNNING, colorClass: 'green' },
    3: { text: ENDED, colorClass: 'gray' },
  } as Readonly<Record<number, { text: string; colorClass: string } | undefined>>,
}
