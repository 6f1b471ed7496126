const COMPANY: Record<string, string> = {
  90123: '企业不存在',
  90128: '企业未生效',
  90127: '企业已过期',
  90129: '企业已被禁用',
  90132: '当前登录人数已达最大在线数，请稍后再试',
}
const BY_HAND = '登录失败，请手动登录或联系管理员'

/** Refusals that every landing page explains. */
export const companyErrors = COMPANY
/** With those of the portals' page. */
export const allErrors: Record<string, string> = {
  ...COMPANY,
  90105: '账号不存在，请联系管理员',
  90111: '账号已禁用，请联系管理员',
  ...Object.fromEntries(
    [90302, 90304, 90305, 90401, 90402, 90403, 90412, 90413, 90414, 90416, 90417, 90418].map((code) => [code, BY_HAND]),
  ),
}

/** A refusal without a code has no text of its own. */
export function errorText(texts: Record<string, string>, errorCode?: number | string): string {
  return errorCode === undefined || errorCode === ''
    ? ''
    : (texts[errorCode] ?? `登录失败，请刷新重试或联系管理员错误信息描述，错误码：${errorCode}`)
}
