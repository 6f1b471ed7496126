/*
 * Describes the assistant's skills as data: the code that scenes use, message keys for the words,
 * an icon and the address each one opens.
 */
import { AI_SEARCH, CREATION, EXPERTS, type ChatType } from '../shared/chat.types'

export interface Skill {
  /** As scenes name it. */
  code: string
  view: ChatType
  name: string
  text: string
  icon: string
  address: string
}

/**
 * Values go into the query unencoded. With the defaults it ends in `tab=1&search=false`; AI search
 * builds its own address because it passes neither.
 */
export const listAddress = (view: number, tab: number | string = 1, search = false): string =>
  `/aigc?view=${view}&tab=${tab}&search=${search}`

export const SKILLS: readonly Skill[] = [
  {
    code: 'DOMAIN_EXPERT',
    view: EXPERTS,
    name: 'mrl.assistant.experts',
    text: 'mrl.assistant.expertsText',
    icon: 'icon-com-group',
    address: listAddress(EXPERTS),
  },
  {
    code: 'AI_ASSISTANT',
    view: CREATION,
    name: 'mrl.assistant.creation',
    text: 'mrl.assistant.creationText',
    icon: 'icon-com-edit',
    address: listAddress(CREATION),
  },
  {
    code: 'AI_SEARCH',
    view: AI_SEARCH,
    name: 'mrl.assistant.search',
    text: 'mrl.assistant.searchText',
    icon: 'icon-com-search',
    address: `/aigc?view=${AI_SEARCH}`,
  },
]
