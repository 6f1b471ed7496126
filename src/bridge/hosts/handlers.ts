/*
 * Maps each host's handler names to imports that run only when a handler is looked up. Each key
 * must equal the name of the module's export.
 */
import type { HostHandlers } from './hosts'

const native = () => import('./native')
const harmony = () => import('./harmony')
const dingtalk = () => import('./dingtalk')

export default {
  native: {
    getUserNotificationStatus: native,
    openNotificationSetting: native,
    createDownloadTask: native,
    m3u8VideoBusiness: native,
  },
  harmony: { startRecord: harmony, getLocation: harmony, m3u8VideoBusiness: harmony },
  dingtalk: { rotateView: dingtalk, resetRotateView: dingtalk, setTitle: dingtalk },
} satisfies HostHandlers
