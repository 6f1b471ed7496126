import { inject, provide, type InjectionKey } from 'vue'
import type { BelongInfo, CustomPlace, LayoutInfo, PageComponent, SaasValidator } from '@/contracts/lowCode'
import { usePage } from './page'

/** Keeps the values of the fields in it: a form, a step, an item of a list, or the page itself. */
export interface ValueHolder {
  read: (uid: string) => unknown
  write: (uid: string, value: unknown) => void
  /** The value of each field that its "change" has run for last: a step that is shown again is no change. */
  told?: Map<string, readonly unknown[]>
  /** The member has put something into a field; what the page itself puts there doesn't count. */
  filled?: (uid: string) => void
  /** What stands in that field was there before the page opened. */
  isStored?: (uid: string) => boolean
  /** In lists: the field stands as its record came. */
  isLeftAlone?: (uid: string) => boolean
  /** Missing in lists, whose fields are never judged. */
  addValidator?: (entry: SaasValidator) => void
  removeValidator?: (entry: Pick<SaasValidator, 'validator'>) => void
}

type Work = () => unknown
/** What a form lets its fields take part in; it waits for what they do. */
export interface FormOperations {
  addActionBeforeSave: (work: Work) => void
  addActionAfterSave: (work: Work) => void
  /** For fields that hold their value back until it is asked for. */
  addGetComponentValue: (uid: string, read: Work) => void
}
/** A form as its fields see it. */
export interface FormContainerAttr {
  labelPosition?: string
  childComponentStyle?: string
  useScene?: string
  uid2FieldCode: { uid: string; fieldCode: string }[]
  enableStepMode?: boolean
  currentStepKey?: string
  steps: { key: string; label?: string; fieldCodes?: string[] }[]
  /** The record as it was loaded, by uid. */
  formInterfaceData?: Record<string, unknown>
}

/** Where a component stands, beside its page. */
export interface Place {
  /** Who is still drawing fields: nothing is judged before they are done. */
  drawing?: Set<unknown>
  /** Components that stand here at other times: fields of another step. */
  isLeftOut?: (component: PageComponent) => boolean
  holder?: ValueHolder
  /** The record of the item, form or step around it: what paths of kind 5 read. */
  partVariable?: unknown
  belongInfo?: BelongInfo | null
  layoutInfo?: LayoutInfo
  /** In steps: only the fields of the one that stands are judged. */
  isCurrentStep?: boolean
  isCardList?: boolean
  /** How the record around them stands: in a closed one no field is open. */
  editType?: 'edit' | 'disabled' | 'showText'
  /** Inside a component that the company has made. */
  custom?: CustomPlace
  /** In forms. */
  formContainerAttr?: FormContainerAttr

  // Forms tell this, too; no component reads it yet.
  formOperations?: FormOperations
}

const PLACE: InjectionKey<Place> = Symbol('place on a low-code page')

/** The nearest containers' words on where the caller stands. */
export const usePlace = (): Place => inject(PLACE, {})

/** A page begins anew, wherever it is shown: forms and lists around it aren't its own. */
export const leavePlace = (): void => provide(PLACE, {})

/** For containers: what they say of the place counts for all inside; getters stay alive, and what they don't say stands. */
export function providePlace<T extends Place>(own: T): T {
  provide(PLACE, Object.setPrototypeOf(own, usePlace()) as Place)
  return own
}

/** Where a field keeps its value. */
export function useHolder(): ValueHolder {
  const page = usePage()
  return (
    usePlace().holder ?? {
      read: (uid) => page.saasData[uid],
      write: (uid, data) => page.updateSaasData({ uid, data }),
      told: page.told,
      filled: (uid) => void page.typed.add(uid),
      isStored: (uid) => page.isStoredRow || page.typed.has(uid),
      addValidator: page.addSaasValidators,
      removeValidator: page.removeSaasValidators,
    }
  )
}
