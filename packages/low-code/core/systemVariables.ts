import { getToken } from '@/common/platform/token'
import { root } from '@/common/root'
import { lowCodeHost } from '@/common/settings/lowCodeHost'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { useLoginStore } from '@/common/stores/login/login.store'
import { now } from '@/common/clock'
import type { SystemVariable } from '@/contracts/lowCode'
import { getMenuId } from './menuId'
import { number2string } from './values/dates'

const TEXT = 'SHORT_TEXT'
type Reader = [id: string, name: string, dataType: string, read: () => unknown]

const user = () => root.global.currentUser
/** The main position; older services write it so. */
const job = () => (user()?.majoyPosition ?? user()?.majorPosition) as { id?: string; name?: string } | undefined

const READERS: Reader[] = [
  ['fullName', '当前用户名', TEXT, () => user()?.fullName],
  ['id', '当前用户Id', TEXT, () => user()?.id],
  ['companyOrganizationName', '当前机构', TEXT, () => (user()?.companyOrganization ?? user()?.rootOrganization)?.name],
  ['companyOrganizationId', '当前机构Id', TEXT, () => (user()?.companyOrganization ?? user()?.rootOrganization)?.id],
  ['organizationName', '当前部门', TEXT, () => user()?.organization?.name],
  ['organizationId', '当前部门Id', TEXT, () => user()?.organization?.id],
  ['job', '当前岗位', TEXT, () => job()?.name ?? user()?.jobName],
  ['jobId', '当前岗位Id', TEXT, () => user()?.majorPositionId ?? job()?.id],
  ['menuId', '当前菜单Id', TEXT, getMenuId],
  ['domain', '当前域名', TEXT, () => location.origin],
  ['token', '当前token值', TEXT, () => getToken(useLoginStore().authorization)],
  ['saasDomain', '当前saas域名', TEXT, lowCodeHost],
  ['platform', '当前平台', TEXT, () => 'app'],
  ['redirectUri', '站点域名', TEXT, getLocalBackendUrl],
  ['account', '当前用户账号', TEXT, () => user()?.name],
  ['loginStatus', '登录状态', 'LOGICAL', () => useLoginStore().isLogin],
  ['currentTime', '当前时间', 'DATE', () => number2string(now())],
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
