import { dispatch } from '@/common/dispatch'
import type { Organization } from '@/common/identity/session.types'
import { getToken } from '@/common/platform/token'
import { root } from '@/common/root'
import { lowCodeHost } from '@/common/settings/lowCodeHost'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { useLoginStore } from '@/common/stores/login/login.store'
import { now } from '@/common/clock'
import type { SystemVariable } from '@/contracts/lowCode'
import type { PersonRecord } from '@/contracts/profile'
import { getMenuId, queryValue } from './menuId'
import { number2string } from './values/dates'

const TEXT = 'SHORT_TEXT'
type Reader = [id: string, name: string, dataType: string, read: () => unknown]

const user = () => root.global.currentUser
/** Some services write the first name, others the second. */
const company = () =>
  (user()?.companyOrganization ?? user()?.compOrganization ?? user()?.rootOrganization) as Organization | undefined
/** The main position, where it came with the member. */
const job = () => (user()?.majoyPosition ?? user()?.majorPosition) as PersonRecord['majoyPosition']

/** Conditions of pages name the client by these codes: phones first, then messengers, then browsers. */
const CLIENTS: [code: string, agent: RegExp][] = [
  ['0-1', /.android/i],
  ['0-2', /iphone|ipad|ipod|ios/i],
  ['2-1', /micromessenger/i],
  ['2-2', /dingtalk/i],
  ['2-3', /wxwork/i],
]
const clientCode = () => CLIENTS.find(([, agent]) => agent.test(navigator.userAgent))?.[0] ?? '1-1'

const READERS: Reader[] = [
  ['fullName', '当前用户名', TEXT, () => user()?.fullName],
  ['id', '当前用户Id', TEXT, () => user()?.id],
  ['companyOrganizationName', '当前机构', TEXT, () => company()?.name],
  ['companyOrganizationId', '当前机构Id', TEXT, () => company()?.id],
  ['organizationName', '当前部门', TEXT, () => user()?.organization?.name],
  ['organizationId', '当前部门Id', TEXT, () => user()?.organization?.id],
  ['job', '当前岗位', TEXT, () => job()?.name],
  ['jobId', '当前岗位Id', TEXT, () => user()?.majorPositionId ?? job()?.id],
  ['menuId', '当前菜单Id', TEXT, getMenuId],
  ['domain', '当前域名', TEXT, () => location.origin],
  ['token', '当前token值', TEXT, () => getToken(useLoginStore().authorization)],
  ['saasDomain', '当前saas域名', TEXT, lowCodeHost],
  ['platform', '当前平台', TEXT, clientCode],
  ['redirectUri', '站点域名', TEXT, getLocalBackendUrl],
  ['account', '当前用户账号', TEXT, () => user()?.name],
  ['loginStatus', '登录状态', 'LOGICAL', () => useLoginStore().isLogin],
  ['currentTime', '当前时间', 'DATE', () => number2string(now())],
  // Of a form in a workflow: "0" to be dealt with, "1" to be read.
  ['processStatus', '流程场景', 'RADIO', () => queryValue('viewStatus')],
]

/** What every page knows of the member and the site. Read when it is asked for: the member may change while a page stands. */
export const systemVariables = (given: Record<string, unknown> = {}): SystemVariable[] =>
  READERS.map(([id, name, dataType, read]) => ({
    id,
    name,
    dataType,
    get value() {
      return given[id] ?? read()
    },
  }))

/** Positions stand in the member's own record alone: it is asked for where a page names one. */
export async function findPosition(list: SystemVariable[], definition: unknown): Promise<void> {
  if (!user() || !/\Wjob(Id)?\W/.test(JSON.stringify(definition))) return
  try {
    const { majoyPosition } = await dispatch('getMemberDetail')
    const found: Record<string, unknown> = { job: majoyPosition?.name, jobId: majoyPosition?.id }
    list.forEach((entry, at) => {
      if (found[entry.id]) list[at] = { ...entry, value: entry.value ?? found[entry.id] }
    })
  } catch (failure) {
    console.warn('position of the member', failure)
  }
}
