/*
 * Tells the app about its tenant: addresses, settings, rules, organisations and what it asks at
 * its start. The answers read call.rules and call.settings, which each site's memory holds as its
 * own copies, and not the constants declared here. Rule routes go through ruleOf, which turns any
 * value into text. Many routes are open because the app needs them before anybody has signed in,
 * so member may be missing there.
 */
import { encipher } from '../sessions'
import { bilingual, type GuestCall, open, refuse, type SiteAnswers } from '../types'
import { passwordsDue } from '../passwords'
import { currentUserOf } from '../user'

/** The addresses lie on the site itself, whatever name it was called by. */
const settingData = (call: GuestCall) => {
  // Spreading an undefined member adds nothing, so a guest gets no currentUser field at all.
  const { company, member, root, settings } = call
  const files = `${root}/files/`
  const scorm = { courseScormWebUrl: `${root}/scorm/`, courseScormFileUrl: files }
  // The settings are spread last, so a setting with the same name replaces a computed address. The
  // scorm addresses appear twice, inside the resource configuration and at the top level.
  return {
    organization: { id: company.organizations[0].id, name: company.name },
    ...(member && { currentUser: currentUserOf(member) }),
    resourceConfigs: [{ id: 'default', viewUrl: files, cdnViewUrl: files, ...scorm }],
    cloudPreviewAddress: files,
    cloudCdnPreviewAddress: files,
    cdnPreviewAddress: encipher(files),
    ...scorm,
    domainValue: new URL(root).host,
    cloudFileWebUrl: root,
    cloudPaySite: `${root}/pay`,
    ...settings,
  }
}

/**
 * Parameters given several times were already joined by commas when the query was read, so
 * repeated keys and one list with commas work alike. A missing parameter gives one empty key, for
 * which ruleOf finds no rule.
 */
const keysOf = ({ query }: GuestCall) => String(query.keys ?? '').split(',')
/** Records travel as JSON text. */
const ruleOf = ({ rules, company }: GuestCall, key: string) =>
  rules[key] === undefined
    ? undefined
    : {
        key,
        organizationId: company.organizations[0].id,
        value: typeof rules[key] === 'object' ? JSON.stringify(rules[key]) : String(rules[key]),
      }
/**
 * An unknown key still gets a record here, with null as its value, whereas getkeys leaves it out.
 * For a known one, { open: 1 } arrives as the text {"open":1} and '0' stays '0'.
 */
const oneRule = (call: GuestCall) => ruleOf(call, call.query.key) ?? { key: call.query.key, value: null }

/**
 * Values may be objects or plain strings, since ruleOf handles both. Objects stay objects here and
 * become JSON only while a request is answered, so that the currency name can follow the language
 * of whoever asks.
 */
export const rules = {
  HOME_FLOAT_WINDOW: { switchOpen: 0 },
  REWARD_RULE_CONFIG: { askSwitch: 1 },
  SHARE_CONFIG: { switchOpen: 1, weChat: 1, weChatFriend: 1, qq: 1, blog: 1, ask: 1 },
  APP_HEADER_CONFIG: { search: 1, scan: 1, message: 1 },
  ANTI_BRUSH_COURSE_MECHANISM: { enableUnique: 0 },
  FACE_CONFIG: { faceContrastCourse: 0, faceNameAuthenticationCourse: 0 },
  H5_LANDSCAPE_PLAY_CONFIG: { open: 1 },
  KNOWLEDGE_OPERATION_PAY_CONFIG: {
    paySwitch: 1,
    saasConfig: { paySwitch: 1, rechargeGrant: [1, 2], invoiceType: [1, 2] },
  },
  CURRENCY_RULE_CONFIG: bilingual({ exchangeRate: 10 }, { currencyName: ['星币', 'star coins'] }),
  PAGE_CHANGE_GREYED: '0',
  RESOURCE_STUDY_CONFIG: { courseShowRule: 1 },
  LIVE_BROADCASE: { open: 1 },
  HOME_CONFIG_LOG_FLAG: '0',
  PLAYER_PARAMETER_CONFIG: {},
  LOGIN_PAGE_CONFIG: { thirdOauth: 0, withoutSecurityCenter: 1 },
  STUDY_TASK_REMIND_POPUP_CONFIG: { open: 0 },
  COMPANY_FLOW_LIMIT_COMMON_CONFIG: { open: 0 },
  CERTIFICATE_POPUP: '0',
  MEDAL_CONFIG: '1',
  COMMUNITY_CONVENTION_CONFIG: { open: 0 },
  // Of the sign-in pages.
  REGISTER_CONFIG: { open: 1 },
  SETTING_LANGUAGE: { languages: ['zh_cn', 'en'] },
  ACCOUNT_LOGIN_CAPTCHA: '0',
  LOGIN_REGISTER_ABILITY: '1',
  ACCOUNT_SCHEME_CONFIGURE: {
    loginConfiguration: [
      { field: 'account', order: 1, isOpen: 1 },
      { field: 'dynamicCode', order: 2, isOpen: 1 },
    ],
  },
}
/**
 * These land at the top level of the answer to setting/config, over the fields computed in
 * settingData.
 */
export const settings = {
  secureFileSwitch: 0,
  archiverSwitch: 0,
  archiverTime: 0,
  paasTrainSwitch: 0,
  isBusinessCompany: false,
  cloudFileConfig: { cloudFileOpen: '1', cloudScormUrl: '', scormUrl: '' },
}

/**
 * An unknown organisation is refused with 404, while company/find-by-ids names the one company
 * whatever ids are asked. The last login is always an hour before the request, and null for a
 * guest.
 */
export default {
  'GET api/v1/system/setting/config': open(settingData),
  'GET api/v1/human/home/first': open(({ company, member }) => ({
    ...(member && { currentUser: currentUserOf(member) }),
    organization: { id: company.organizations[0].id, name: company.name },
  })),
  'GET api/v1/system/home-config/id': open(({ company, query }) => {
    // A missing or unknown id falls back to the first home, so the company must have at least one.
    // Only the two ids go out, not the rest of the home.
    const { id, organizationId } = company.homes.find((home) => home.id === query.id) ?? company.homes[0]
    return { id, organizationId }
  }),

  'GET api/v1/system/rule-config/getkeys': open((call) =>
    Object.fromEntries(
      keysOf(call).flatMap((key) => {
        // An empty array makes flatMap drop a key without a rule, so the answer holds only keys
        // that exist.
        const rule = ruleOf(call, key)
        return rule ? [[key, rule]] : []
      }),
    ),
  ),
  'GET api/v1/system/rule-config/getkey': open(oneRule),
  'GET api/v1/system/rule-config/key': open(oneRule),
  'GET api/v1/system/rule-config/find-all-security': open((call) =>
    Object.keys(call.rules).map((key) => ruleOf(call, key)),
  ),
  'GET api/v1/system/rule-config/show-authorization/binding-icon': () => ({ wechat: 0, workWechat: 0, dingtalk: 0 }),
  'GET api/v1/system/prevent-config': () => ({
    influence: [],
    examPaper: { open: 0, type: '2', text: '', file: '', opacityText: 20, opacityImg: 20, captureSwitch: 0 },
    video: { open: 0, type: '2', text: '', file: '', opacityText: 20, opacityImg: 20 },
    fileBookImag: { open: 0, type: '2', text: '', file: '', opacityText: 20, opacityImg: 20 },
    knowledgeShare: { open: 0, type: '2', text: '', file: '', opacityText: 20, opacityImg: 20 },
  }),
  'GET api/v1/system/forbidden': () => ({ value: JSON.stringify({ open: 0, modules: [], showHistory: 1 }) }),
  'GET api/v1/system/speech-set/front': () => [{ code: 'public_course_note', status: 0 }],

  'GET api/v1/system/organization/:id': ({ company, params }) =>
    company.organizations.find(({ id }) => id === params.id) ?? refuse(404, 'no such organisation', 404),
  'GET api/v1/system/company/find-by-ids': open(({ company }) => [
    { id: company.id, name: company.name, paasTrainSwitch: 0 },
  ]),
  'POST api/v1/system/organization/find-path-ids': ({ company, body }) =>
    String(body.ids)
      .split(',')
      .flatMap((id) => {
        // Climbs from the organisation to its topmost parent and puts each name in front: a team
        // in a department of a head office gives 'head office>department>team'. The parents must
        // not form a circle, or the loop would not end.
        const path = []
        let at = company.organizations.find((organization) => organization.id === id)
        // Kept before the loop, because at is undefined once the climb is over. An id that belongs
        // to no organisation has no name and is left out of the result.
        const name = at?.name
        for (; at; at = company.organizations.find((organization) => organization.id === at?.parentId))
          path.unshift(at.name)
        return name ? [{ id, name, organizationName: path.join('>') }] : []
      }),

  // The app asks these at its start.
  'GET api/v1/system/app-version/newest': open(() => null),
  'GET api/v1/system/maintenance/current': open(() => null),
  'GET api/v1/human/login-record/last': open(({ member }) =>
    member ? { loginTime: Date.now() - 3_600_000, device: 'Android' } : null,
  ),
  'GET api/v1/human/password/update-window': (call) => ({ needUpdate: passwordsDue(call).has(call.member.id) }),
} satisfies SiteAnswers
