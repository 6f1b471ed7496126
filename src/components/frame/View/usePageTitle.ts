import { effectScope, onActivated, onBeforeUnmount, onDeactivated, onMounted, shallowReactive, watchEffect } from 'vue'
import { getLearnPlatform } from '@/common/identity/localUser'
import { useSysStore } from '@/common/stores/sys/sys.store'

/** Of the frames in front, the innermost last. */
const titles = shallowReactive<(() => string)[]>([])

const company = () => useSysStore().settingData.organization?.name || getLearnPlatform().companyName
const current = () =>
  [...titles]
    .reverse()
    .map((title) => title())
    .find(Boolean) ?? company()
// Not the first frame's own effect: it must outlive all of them.
effectScope(true).run(() => watchEffect(() => (document.title = current())))

/** What browsers, messengers and readers call the page: the title of the frame in front, else the company's name. */
export function usePageTitle(title: () => string): void {
  const leave = () => {
    const at = titles.indexOf(title)
    if (at >= 0) titles.splice(at, 1)
  }
  const enter = () => {
    leave()
    titles.push(title)
  }
  onMounted(enter)
  onActivated(enter)
  onDeactivated(leave)
  onBeforeUnmount(leave)
}
