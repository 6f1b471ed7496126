import { bus } from '@/common/bus'
import type {} from '../events/busEvents'
import { usePage } from '../page'
import { useSignInDraft } from './useSignInDraft'

/** Fields that stand outside forms outlive a sign-in that runs out, as forms do: called before they are drawn, it fills them again. */
export function useTypedFields(): () => void {
  const page = usePage()
  const { typed, touched } = page
  bus.on('tapSent', (sent) => sent === page && typed.clear())
  const takeDraft = useSignInDraft('', () =>
    typed.size ? [...typed].map((uid) => [uid, page.saasData[uid]] as const) : undefined,
  )
  return () => {
    for (const [uid, data] of takeDraft() ?? []) {
      page.updateSaasData({ uid, data })
      typed.add(uid)
      touched.add(uid)
    }
  }
}
