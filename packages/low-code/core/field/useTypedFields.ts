import { bus } from '@/common/bus'
import type {} from '../events/busEvents'
import { reloadLists } from '../mrlPaaS'
import { usePage } from '../page'
import { useSignInDraft } from './useSignInDraft'

/** Fields that stand outside forms outlive a sign-in that runs out, as forms do. What comes back fills them again. */
export function useTypedFields(): () => Promise<void> {
  const page = usePage()
  const { typed } = page
  bus.on('tapSent', (sent) => {
    if (sent === page) for (const uid of typed.keys()) typed.set(uid, false)
  })
  const takeDraft = useSignInDraft('', () =>
    [...typed.values()].includes(true) ? [...typed.keys()].map((uid) => [uid, page.saasData[uid]] as const) : undefined,
  )
  return async () => {
    const draft = await takeDraft()
    if (!draft) return
    for (const [uid, data] of draft) {
      if (typed.has(uid)) continue
      page.updateSaasData({ uid, data })
      typed.set(uid, true)
    }
    // Until the member goes on, what fields work out for others, some by services, is older than what was put there.
    page.isFilling = true
    const end = () => void (page.isFilling = false)
    for (const act of ['pointerdown', 'input']) window.addEventListener(act, end, { capture: true, once: true })
    reloadLists(page)
  }
}
