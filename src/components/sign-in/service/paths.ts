import { oauthAddress, servicePath } from '@/common/api/paths'
import { edition, settings } from '@/common/settings/site'

/** Where the sign-in pages ask. Made afresh, because the member may choose another site. */
export const sysLoginPaths = () => ({
  /** Address of the captcha's picture; `captchaAddress` appends its query. */
  captchaUrl: oauthAddress('captcha'),
  /** A rule for guests: its key and "&organizationId=…" are appended. */
  websiteHost: `${servicePath('system/rule-config/key')}?key=`,
  loginqrCode: oauthAddress('login-qr-code'),
  /** The messenger brings the member back here with a code. */
  wechatAuthorizedLogin: edition('wechatAuthorizedLogin', `${settings().global.hostName}/app/wechat/auth.html`),
})

/** A new picture on every call: the time in the query tells them apart. */
export function captchaAddress(organizationId = '', captchaKey = ''): string {
  const query = `?rid=${Date.now()}&organization_id=${encodeURIComponent(organizationId)}${captchaKey && `&captchaKey=${encodeURIComponent(captchaKey)}`}`
  const { captchaUrl } = sysLoginPaths()
  const chosenSite = window._app_url_temp_root
  if (!chosenSite) return captchaUrl + query
  return `${chosenSite.replace(/\/$/, '')}${settings().global.appVersion}/oauth/api/${captchaUrl.split('/api/')[1]}${query}`
}
