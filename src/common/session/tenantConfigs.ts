import { dispatch, type ActionName } from '@/common/dispatch'
import { root } from '@/common/root'
import { keepStored } from '@/common/stored'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { WATERMARKS } from '../identity/forget'
import { saveNativeCache } from './phone'
import { getPreventConfig } from './session.api'

/** "1" stands for the platform's own organisation. */
const tenantId = () =>
  root.global.currentUser?.rootOrganization?.id ?? useSysStore().settingData.organization?.id ?? '1'

/** Brings the company's watermarks and measures against copying to where players and viewers read them. `useStorage` false: also when they are there. */
export async function preventConfig({
  id = tenantId(),
  useStorage = true,
}: { id?: string; useStorage?: boolean } = {}): Promise<void> {
  if (useStorage && localStorage.getItem(WATERMARKS)) return
  keepStored(WATERMARKS, await getPreventConfig({ id }))
  saveNativeCache()
}

/** Loads configurations of the tenant again, by the names of the actions that load them; settles when all are in. */
export async function promptlyConfig(
  names: readonly ('preventConfig' | 'chooseVideo' | 'getOldCourseRule')[],
): Promise<void> {
  await Promise.all(
    names.map((name) => {
      if (name === 'preventConfig') return preventConfig({ useStorage: false })
      // They all take the organisation; the ones that don't need it ignore it.
      return (dispatch as (name: ActionName, payload: { id: string }) => Promise<unknown>)(name as ActionName, {
        id: tenantId(),
      })
    }),
  )
}
