import { toRaw, watch } from 'vue'
import type { PageComponent } from '@/contracts/lowCode'
import { useEvents } from '../events/useEvents'
import { usePage } from '../page'
import { useHolder } from '../place'
import { pointedAt } from '../subForm/rowValues'
import { isEmptyValue } from '../values/paths'

/**
 * Runs what the author has bound to a field's "change": for the value that it opens with, and for each new one. A field
 * that is only drawn again, as after a step back, has nothing to tell.
 */
export function useChangeEvent(
  compData: PageComponent,
  value: () => unknown,
  isUnset: (value: unknown) => boolean,
  isNoNews: () => boolean = () => false,
): void {
  const { uid } = compData.compAttr
  const page = usePage()
  const { told, isStored } = useHolder()
  const { trigFunc } = useEvents()
  /** A switch is never judged as empty, but one that nobody has touched has nothing to tell either. */
  const isEmpty = (now: unknown) => isEmptyValue(now) || isUnset(now)
  /** A switch that stands off has said nothing yet. */
  const isOff = (now: unknown) => compData.compName === 'switch' && String(now) === 'false'
  let isFirst = true
  /** As it was judged then: a choice counts as empty once nobody offers it any more. */
  let wasEmpty = true
  let count = 0
  watch(
    // An action puts another person into the record that stands there.
    [() => toRaw(value()), () => String(pointedAt(value()) ?? '')] as const,
    (parts) => {
      const isNothing = isEmpty(value())
      const last = told?.get(uid)
      const isKnown = last?.every((part, at) => part === parts[at])
      const isOpening = (isFirst && !last) || page.isFilling
      const isChange = isFirst ? !isKnown && !isNothing && !isOff(value()) : !(isNothing && wasEmpty)
      isFirst = false
      wasEmpty = isNothing
      told?.set(uid, parts)
      if (!isChange || isNoNews()) return
      const own = ++count
      const change = { uid, isOvertaken: () => own !== count }
      page.changing.add(change)
      void trigFunc('change', compData.actionModel, {
        keepsStored: isOpening && Boolean(isStored?.(uid)),
        isOvertaken: change.isOvertaken,
        isEmptied: isNothing,
      }).finally(() => page.changing.delete(change))
    },
    { immediate: true },
  )
}
