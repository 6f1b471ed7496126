import '../shared/style.css'
import { encoded } from '../shared/query'
import { loadMessengerApi } from '../shared/messengerApi'
import { hideLoading, showResult } from '../shared/view'

/** WeLink vouches for the member; the portals' page does the rest. */
export async function welinkOauth(): Promise<void> {
  try {
    await loadMessengerApi('welink')
    if (!window.HWH5) throw new Error('not inside WeLink')
    const { code } = await window.HWH5.getAuthCode()
    location.replace(`${location.origin}/app/wechat/common-auth.html${location.search || '?'}&code=${encoded(code)}`)
  } catch (error) {
    console.warn('获取免登权限码异常', error)
    hideLoading()
    showResult('登录失败，请刷新重试')
  }
}
