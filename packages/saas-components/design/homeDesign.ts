import { t } from '@/common/i18n/i18n'
import { customSourceTable } from '../blocks/AppCustom/customSources'
import type { MicroclassTab } from '../blocks/AppMicroclassList/microclassTab'

// What the panels hold in which homes are put together. No page needs these yet.

/** Where something is offered, by its `clientType`. */
export const clientTypeMap: Readonly<Record<number | string, string>> = {
  0: 'PC&APP',
  1: 'PC',
  2: 'APP',
  '1,2': 'PC&APP',
}

/** What the picker calls the kinds of chosen content, by `dataType`. */
export const sourceTypeMap: Readonly<Record<number, string>> = {
  ...Object.fromEntries(Object.entries(customSourceTable).map(([type, { title }]) => [type, title])),
  1: 'mrl.113572',
}

interface Column {
  /** Field of the record. */ key: string
  title: string
  /** Percent. */ width?: number
}
/** Content that was chosen: its place, what it is, and what can be done with it. */
export const sourceSelectedColumns: readonly Column[] = [
  { key: 'sort', title: 'mrl.homeDesign.place', width: 5 },
  { key: 'dataName', title: 'mrl.113395', width: 25 },
  { key: 'organization', title: 'mrl.113321' },
  { key: 'dataType', title: 'mrl.106719' },
  { key: 'clientType', title: 'mrl.311746736232206336' },
  { key: 'actions', title: 'mrl.113327', width: 20 },
]
/** Works to choose from. */
export const workColumns: readonly Column[] = [
  { key: 'name', title: 'mrl.274317432766730240', width: 20 },
  { key: 'competitionName', title: 'mrl.274317435547553792', width: 20 },
  { key: 'topicName', title: 'mrl.274317438550675456', width: 20 },
  { key: 'member', title: 'mrl.274317441130172416', width: 20 },
  { key: 'createTime', title: 'mrl.113457', width: 20 },
]

/** A new tab of competitions: all that the branch publishes, and everything that a card can tell. */
export const defaultTab = (): MicroclassTab & { ids: string } => ({
  key: `tab${Date.now()}`,
  name: t('mrl.204700'),
  dataType: '1',
  dataSource: '1',
  sort: 0,
  checked: true,
  ids: '',
  showJoinNum: true,
  showWorksNum: true,
  showStatus: true,
  showOganizer: true,
  showWorkFrom: true,
  showContestant: true,
  showWinAwards: true,
  showWorkZanNum: true,
  showViewNum: true,
  showVoteNum: true,
})
