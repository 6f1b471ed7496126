/*
 * Builds what a page's script gets to work with during one run of an event. Reading and writing
 * take the same keys, a name or a list that starts with one, and are split by kind of value.
 * Readers go through one context made from the page and the event, while writers change the page
 * itself or the browser's cache.
 */
import { formatFilePath } from '@/bridge/files/fileAddresses'
import { downloadFileById } from '../download'
import { openPage, useAppRouter } from '@/common/navigation/navigation'
import * as crypto from '@/common/platform/cipher'
import { readText } from '@/common/stored'
import type { ValuePath } from '@/contracts/lowCode'
import { collectDataComponents } from '../components'
import type { EventRun } from '../events/action.types'
import { tellSent } from '../events/interfaceAction'
import { contextOf, type LowCodePage } from '../page'
import { previewFile } from '../preview'
import { getAxios } from '../request/getAxios.api'
import { readCache, writeCache } from '../values/caches'
import { entryKey, getValueByPath, KIND, type ValueContext } from '../values/paths'
import { setAt } from '../values/write'

type Key = string | (string | number)[]
/**
 * A string counts as one key and isn't split at dots: 'a.b' becomes ['a.b'].
 */
const keysOf = (key: Key) => (Array.isArray(key) ? key : [key])

function readers(context: ValueContext) {
  // The kind goes in front of the keys: `params(['user', 'name'])` looks up [KIND.param, 'user',
  // 'name']. Anything but a string or a list gives undefined.
  const reader = (kind: number) => (key: Key) =>
    typeof key === 'string' || Array.isArray(key)
      ? getValueByPath(context, [kind, ...keysOf(key)] as ValuePath)
      : undefined
  return {
    params: reader(KIND.param),
    saasData: reader(KIND.component),
    variable: reader(KIND.variable),
    cache: reader(KIND.cache),
    partVariable: reader(KIND.item),
    system: reader(KIND.system),
  }
}

function writers(page: LowCodePage) {
  /** Scripts know parameters and variables by their names. */
  const writer = (list: 'paramList' | 'variableConfig') => (path: Key, value: unknown) => {
    const [name, ...keys] = keysOf(path)
    const entry = page.varMap[list].find((one) => one.name === name)
    // The value sits under the entry's `value`, so ['user', 'name'] finds the entry `user` and
    // writes at ['value', 'name']. A name that the page hasn't declared is ignored.
    if (entry) setAt(entry as unknown as Record<string, unknown>, ['value', ...keys], value)
  }
  return {
    params: writer('paramList'),
    variable: writer('variableConfig'),
    /** It stands in the browser, where every page reads it. */
    cache(path: Key, value: unknown) {
      const [name, ...keys] = keysOf(path)
      const entry = page.varMap.cacheList.find((one) => one.name === name)
      if (!entry) return
      // With further keys the kept value is read first, so that its other fields survive: writing
      // 'Ann' at ['user', 'name'] over {"name":"Bo","age":5} keeps the age. Without them the whole
      // value is replaced and nothing needs reading.
      const kept = { value: keys.length ? readText<unknown>(readCache(entry), {}) : undefined }
      setAt(kept, ['value', ...keys], value)
      writeCache(entry, kept.value)
    },
    saasData(path: Key, value: unknown) {
      const [uid, ...keys] = keysOf(path)
      setAt(page.saasData, [entryKey(page.saasData, String(uid)), ...keys], value)
    },
    // Scripts can read these through `getDataValue`, but a write has no effect.
    partVariable: () => undefined,
  }
}

/** The services of the page that every function of its scripts may call. */
export const makeSuperVar = ({ page, eventType, extraData: { triggerInfo, partVariable, eventParams } }: EventRun) => ({
  event: { triggerInfo: { ...triggerInfo, actionType: eventType }, partVariable, eventVariable: eventParams },
  appInfor: page.appInfor,
  appName: page.appInfor.default?.title ?? '',
  componentList: collectDataComponents(page.pageInfor),
  refs: {},
  // A getter, so the router is asked for only when a script really uses it.
  get router() {
    return useAppRouter()
  },
  saasData: page.saasData,
  // Encoding keeps the id one segment of the path: 'a/b' goes in as 'a%2Fb'.
  changePage: (id: string) => openPage(`/paasrend/${encodeURIComponent(id)}`),
  getRWindow: () => window,
  axios: getAxios(page.pageId, (answer) => tellSent({ page, eventType }, answer, true)),
  crypto,
  permissionsInfo: page.permissionsInfo,
  globalFilePreview: {
    show: previewFile,
    /** Only computers show lists of pictures so; scripts call it on phones as well. */
    showImage: () => undefined,
    download: ({ id, filename }: { id: string; filename?: string }) => downloadFileById(id, filename),
  },
  getDataValue: readers(contextOf(page, { partVariable, eventVariable: eventParams })),
  setDataValue: writers(page),
  formatFilePath,
})
