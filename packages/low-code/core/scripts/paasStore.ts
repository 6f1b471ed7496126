/*
 * Reaches whichever page is in front at the moment of the call, so a library can keep this one
 * object while pages open and close. Without a page, readers give undefined and writers do
 * nothing.
 */
import type { SaasValidator } from '@/contracts/lowCode'
import { pagesInFront } from '../openPages'
import type { LowCodePage } from '../page'

const front = () => pagesInFront().pop()
/**
 * With no page in front the fields land on a throwaway object instead of raising an error.
 */
const change = (fields: Partial<LowCodePage>) => void Object.assign(front() ?? {}, fields)

/** The page in front, as components that were built outside reach it from their library. */
export const paasStore = {
  getSaasData: () => front()?.saasData,
  setSaasData: (saasData: LowCodePage['saasData']) => change({ saasData }),
  getVarMap: () => front()?.varMap,
  setVarMap: (list: Parameters<LowCodePage['setVarMap']>[0]) => front()?.setVarMap(list),
  getSystemList: () => front()?.systemList,
  setSystemList: (systemList: LowCodePage['systemList']) => change({ systemList }),
  getPageInfor: () => front()?.pageInfor,
  getAddSaasValidator: (entry: SaasValidator) => front()?.addSaasValidators(entry),
  getRemoveSaasValidator: (entry: SaasValidator) => front()?.removeSaasValidators(entry),
}
