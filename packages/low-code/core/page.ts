import { inject, markRaw, nextTick, reactive, toRaw, type InjectionKey } from 'vue'
import type {
  ActionModel,
  AppInfor,
  Assignment,
  ErrorCodeTable,
  EventBinding,
  EventCallbacks,
  EventExtraData,
  LogicMap,
  PageComponent,
  PageVariable,
  ProcessFunc,
  SaasValidator,
  StoredPage,
  SystemVariable,
  VarMap,
} from '@/contracts/lowCode'
import { findComponentByUid } from './components'
import { dialectFor, type Dialect } from './dialect'
import { timeFormOf } from './field/rules'
import { systemVariables } from './systemVariables'
import type { ValueContext } from './values/paths'

/** Another page over this one. */
export interface OpenModal {
  /** The same page may be opened again. */
  opening: number
  pageId: string
  query: Record<string, string>
  /** Without one it bears its own. */
  title?: string
  look: { style?: string; size?: string }
  /** It outlives the page that has opened it. */
  isWindow?: boolean
  returned: (returnData: unknown) => void
  /** After it has gone: the member has closed it, or it has closed itself. */
  closed: (byMember: boolean) => void
}

/** What is known of the record that stands in a form. The page keeps it, whose forms may begin anew. */
export interface FormRecord {
  /** '' for a new one. */
  id: string
  /** Its first steps are stored, the last one isn't. */
  isBegun?: boolean
  /** It was sent without an answer: it may be stored, under this mark. */
  requestId?: string
  /** What is stored for sure, by the uids of its fields: as texts, for values change in place. */
  known: Record<string, string>
  /** As it was read. */
  read: Record<string, unknown>
}

/** What a page is, as long as nobody has loaded its definition. */
const firstState = () => ({
  companyId: '',
  appCode: '',
  appId: '',
  pageInfor: [] as PageComponent[],
  appInfor: {} as AppInfor,
  varMap: { paramList: [], variableConfig: [], cacheList: [] } as VarMap,
  /** Values of its components, by uid. */
  saasData: {} as Record<string, unknown>,
  saasDataValidators: [] as SaasValidator[],
  /** Settings of components that actions have changed, by uid. */
  dynamicCompAttr: {} as Record<string, Record<string, unknown>>,
  logicMaps: [] as LogicMap[],
  processFuncs: [] as ProcessFunc[],
  returnParams: [] as Assignment[],
  pageEvents: [] as EventBinding[],
  /** Events that the author has named; scripts raise them. */
  customEvents: [] as EventBinding[],
  pageActions: '',
  defaultActions: '',
  permissionsInfo: {} as NonNullable<StoredPage['permissionsInfo']>,
  compConfigData: [] as unknown[],
  errorCodeMessage: {} as ErrorCodeTable,
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- as the style of a component
  global: {} as any,
  /** Room that docked containers take at the edges of the page, as CSS lengths. */
  extraStyle: { paddingTop: '0px', paddingBottom: '0px' },
  /** The page that stands over this one. */
  modal: undefined as OpenModal | undefined,
  /** Of its fields outside forms, as `ValueHolder.told`. */
  told: markRaw(new Map<string, readonly unknown[]>()),
  /** Those of them that the member has filled, and not sent yet. */
  typed: markRaw(new Set<string>()),
  /** Fields that the member has filled in, also those of forms. */
  touched: markRaw(new Set<string>()),
  /** Rows of its tables that the member has saved on their own page, which judges them. */
  judged: markRaw(new Set<string>()),
  /** It shows a row of a sub-form that was there before. */
  isStoredRow: false,
  /** What its fields are being filled with belongs to their opening. */
  isFilling: false,
  /** Each "change" of a field that is still under way: what it works out isn't there yet. */
  changing: new Set<{ uid: string; isOvertaken: () => boolean }>(),
  /** Those that a service gave no answer, by their way to tell whether the field has changed again since. */
  unanswered: markRaw(new Set<() => boolean>()),
  /** What is known of the record in each form, by uid of the form. */
  records: markRaw(new Map<string, FormRecord>()),
  /** It is kept behind another page of the app. */
  isAway: false,
  /** Its forms; each says whether it holds words that nobody has sent. */
  unsent: markRaw(new Set<() => boolean>()),

  // No component sets or reads these yet.
  businessType: 4,
  currentApps: {} as NonNullable<StoredPage['CurrentApps']>,
  /** The page is covered; the text says why. */
  shield: undefined as string | undefined,
})

/** How a page reaches the one that it was opened from. */
export interface Opener {
  /** Takes the values that the page hands back. */
  returned?: (returnData: unknown) => void
  /** Closes the dialog that shows the page. */
  close?: () => void
}

export interface PageOptions {
  pageId: string
  /** What the page was opened with. */
  query?: Record<string, string>
  /** Values of system variables that the host knows better, by id. */
  systemVariable?: Record<string, unknown>
  /** The page or component that has opened this one. */
  opener?: Opener
  /** The sub-form whose row it shows. */
  appSubFormUid?: string
  /** Of the page around it. */
  dialect?: Dialect
}

/** Runs the actions that a component binds to one of its events; settles when all of them have ended. */
export type TrigFunc = (
  eventType: string,
  actionModel: ActionModel | undefined,
  extraData?: EventExtraData,
  callbacks?: EventCallbacks,
) => Promise<void>

/** `pageInterface`: what components read of their page, and how they change it. */
export interface LowCodePage extends ReturnType<typeof firstState> {
  pageId: string
  /** Tells this page from another one of the same id. */
  vuexNameSpace: string
  query: Record<string, string>
  opener?: Opener
  appSubFormUid?: string
  dialect: Dialect
  systemList: SystemVariable[]
  updateSaasData: (value: { uid: string; data: unknown }) => void
  addSaasValidators: (entry: SaasValidator) => void
  removeSaasValidators: (entry: Pick<SaasValidator, 'validator'>) => void
  setVarMap: (change: { type: keyof VarMap; param: PageVariable[] }) => void
  changeContianerStyle: (room: { paddingTop?: string; paddingBottom?: string }) => void
}

/** To be called once a field was filled as part of an opening: what follows from that fills only what is empty. */
export async function asOpening(page: LowCodePage): Promise<void> {
  page.isFilling = true
  await nextTick()
  page.isFilling = false
}

let count = 0

/** One open page: its definition, its values, and how they are changed. It shares nothing with other pages. */
export function createPage({
  pageId,
  query = {},
  systemVariable,
  opener,
  appSubFormUid,
  dialect = dialectFor(query),
}: PageOptions): LowCodePage {
  const vuexNameSpace = count ? `webSite${count - 1}` : 'webSite'
  count++
  const page: LowCodePage = reactive<LowCodePage>({
    ...firstState(),
    pageId,
    vuexNameSpace,
    query,
    opener,
    appSubFormUid,
    dialect,
    systemList: systemVariables(systemVariable),

    updateSaasData({ uid, data }) {
      page.saasData[uid] = data
    },
    addSaasValidators(entry) {
      page.saasDataValidators.push(entry)
    },
    removeSaasValidators({ validator }) {
      const at = page.saasDataValidators.findIndex((entry) => toRaw(entry).validator === validator)
      if (at >= 0) page.saasDataValidators.splice(at, 1)
    },
    setVarMap({ type, param }) {
      page.varMap[type] = param
    },
    changeContianerStyle(room) {
      Object.assign(page.extraStyle, room)
    },
  }) as LowCodePage
  return page
}

/** What value paths, conditions and parameters of a page are read against. */
export const contextOf = (page: LowCodePage, more: ValueContext = {}): ValueContext => ({
  VarMap: page.varMap,
  saasData: page.saasData,
  systemList: page.systemList,
  logicMaps: page.logicMaps,
  compConfigData: page.compConfigData,
  dynamicCompAttr: page.dynamicCompAttr,
  timeForm(uid) {
    const field = findComponentByUid(uid, page.pageInfor)
    return field ? timeFormOf(field) : undefined
  },
  ...more,
})

export const PAGE: InjectionKey<LowCodePage> = Symbol('low-code page')

/** The page that a component stands in. */
export function usePage(): LowCodePage {
  const page = inject(PAGE, undefined)
  if (!page) throw new Error('there is no low-code page around this component')
  return page
}
