import { onBeforeUnmount, onMounted, type Ref } from 'vue'
import { alertBox } from '@/common/feedback/feedback'
import { useOwnTab } from '@/common/stores/home/useOwnTab'

/** Pages shown in a frame inside the home say whether they need its full height. */
export function useFrameMessages(isFooterShown: Ref<boolean>): void {
  const isOwn = useOwnTab()
  const hear = ({ data, source }: MessageEvent<{ pageStatus?: string; payUrl?: string } | null>) => {
    // A page that opened the app in a window of its own has no say here.
    if ((source as Window | null)?.parent !== window || !isOwn.value) return
    if (data?.pageStatus === 'homePage') isFooterShown.value = true
    if (data?.pageStatus === 'detailPage') isFooterShown.value = false
    if (data?.payUrl) void alertBox({ message: `拿到的微信的Url${data.payUrl}` })
  }
  onMounted(() => window.addEventListener('message', hear))
  onBeforeUnmount(() => window.removeEventListener('message', hear))
}
