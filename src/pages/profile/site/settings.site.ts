/*
 * Answers the settings requests of the local site: changing the password, logging off, the
 * advertisement and the Arabic texts. Changing the password and logging off both overwrite the
 * password on the member they are given, so a later comparison meets the new value. The
 * advertisement takes two calls: by-type hands out an id, and list gives the picture for that id
 * and an empty list for any other.
 */
import { picturePath } from '~/local/site/pictures'
import { tokenOf } from '~/local/site/sessions'
import { makeId, open, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { arabic } from './arabic'

const aboutPicture = makeId('advertisement', 0)

export const rules = {
  PSW_FORCE_UPDATE: { pswLevelRequired: 2 },
  LOGIN_PAGE_CONFIG: { style: 'style-1', qrcode: picturePath(8) },
  WEB_INFO_CONFIG: {
    appICP: '沪ICP备20240001号',
    appMiitLink: 'https://beian.example/',
    appCopyright: '© 星河制造 Starriver Manufacturing',
  },
}

function updatePassword({ member, body }: SiteCall): void {
  if (body.oldPword !== member.password) refuse(90159, say('当前密码不正确', 'The current password is wrong'))
  member.password = body.newPword
}

/** The account stays in the company's lists, but nobody gets into it any more. */
function logOff({ member, headers, query, state }: SiteCall): number {
  const token = tokenOf(headers, query)
  // A call without a token ends no session here, yet its password is still replaced below.
  if (token) state('endedTokens', () => new Set<string>()).add(token)
  // The remainder keeps the number between 0 and 999: 1700000000123 gives 123.
  member.password = makeId('cancelled', Date.now() % 1000)
  return 1
}

export default {
  'POST api/v1/human/password/update': updatePassword,
  'POST api/v1/human/member/log-off': logOff,
  'GET api/v1/system/advertisement-config/by-type': () => ({ id: aboutPicture }),
  'GET api/v1/system/advertisement/list': ({ query }) =>
    query.advertisementConfigId === aboutPicture ? [{ imagePath: picturePath(2) }] : [],

  // The app brings Chinese and English with it; whoever reads Arabic gets it from here.
  'GET api/v1/system/cloud-i18n/file/find-all': open(({ query, root }) =>
    query.languageCode === 'ar' ? { APP_STUDENT_COMMON: `${root}/api/v1/system/cloud-i18n/file/ar.json` } : {},
  ),
  'GET api/v1/system/cloud-i18n/file/ar.json': open(() => arabic),
} satisfies SiteAnswers
