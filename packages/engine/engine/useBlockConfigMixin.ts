import { computed, shallowRef, type ComputedRef, type ShallowRef } from 'vue'
import type { BlockParams } from '@/contracts/engine'

interface BlockConfigMixin<Params> {
  /** The last settings that the page designer sent. */
  configData: ShallowRef<Params | undefined>
  /** What the block draws from. */
  configParams: ComputedRef<Params>
  /** The designer hands its settings to every block; each takes only its own. Expose it. */
  handleConfigData: (update: Params) => void
}

/** Gives a block its settings: from the layout, and in the designer's preview from the administrator's edits. */
export function useBlockConfigMixin<Params extends BlockParams>(props: {
  params?: Params
  preview?: boolean
}): BlockConfigMixin<Params> {
  const configData = shallowRef<Params>()
  const configParams = computed(() => {
    const own = props.params ?? ({} as Params)
    return props.preview ? (configData.value ?? (own.extraParam as Params | undefined) ?? own) : own
  })
  const handleConfigData = (update: Params) => {
    if (update.newID === props.params?.newID) configData.value = update
  }
  return { configData, configParams, handleConfigData }
}
