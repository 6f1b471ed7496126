import { computed, ref, watch, type CSSProperties } from 'vue'
import { isIOS } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { isFocusGivenBack } from '@/components/frame/Popup/useFocusInside'
import type { PageComponent } from '@/contracts/lowCode'
import { usePage } from '../page'
import { useHolder } from '../place'
import { isMaskedValue, settingsOf } from '../values/display'
import { isEmptyValue } from '../values/paths'
import { requestAutoNumber } from './autoNumber.api'
import { useField } from './useField'

export interface TextSettings {
  /** Most lines of a text that is only read. */
  maxRowCount?: number | string
  /** Lines of a long text that is being written. */
  rowCount?: number | string
  enableLineBreak?: boolean
  /** Blanks and line breaks stay as they were typed. */
  enablePreWrap?: boolean
  showTextCount?: boolean
}

/** What short and long texts have in common. `isNumbered`: it may show the number that the record will get. */
export function useTextField(props: { compData: PageComponent<TextSettings> }, { isNumbered = false } = {}) {
  const { compAttr } = props.compData
  const holder = useHolder()
  const page = usePage()
  const own = useField<string | number>(props)

  // Of a masked value the middle is unknown here: it is typed anew as a whole, or stays what it is.
  const isFocused = ref(false)
  const isHeldBack = computed(() => isFocused.value && isMaskedValue(own.showValue.value, compAttr.fieldDetail))
  const showValue = computed(() => {
    const value = isHeldBack.value ? '' : own.showValue.value
    // Services and formulas give numbers: 0 is read as any other.
    return typeof value === 'number' ? String(value) : value
  })

  // An existing record has its number, or none: undefined means a new one.
  const lacksNumber = () =>
    isNumbered && compAttr.fieldDetail?.dataType === 'AUTO_NUMBER' && holder.read(compAttr.uid) === undefined
  const askNumber = async () => {
    const path = String(settingsOf(compAttr.fieldDetail).fieldPath ?? '').split('.')
    const next = await requestAutoNumber(path, page.pageId)
    if (next !== undefined && isEmptyValue(holder.read(compAttr.uid))) holder.write(compAttr.uid, next)
  }
  watch(lacksNumber, (isNew) => isNew && quietly('number of the next record', askNumber), { immediate: true })

  function onFocus({ target }: FocusEvent): void {
    if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement)) return
    isFocused.value = true
    if (isIOS) setTimeout(() => target.setSelectionRange(target.value.length, target.value.length))
    // What it has opened would open again for ever.
    if (!isFocusGivenBack()) void own.emitEventForPage('focus')
  }

  const lines = computed((): CSSProperties => {
    const { enableLineBreak, maxRowCount, enablePreWrap } = compAttr
    const whiteSpace = enablePreWrap ? 'pre-wrap' : undefined
    if (enableLineBreak === undefined) return { whiteSpace: 'pre-wrap' }
    if (!enableLineBreak)
      return {
        overflow: 'hidden',
        textOverflow: 'ellipsis',
        whiteSpace: whiteSpace ?? 'nowrap',
        overflowWrap: 'normal',
      }
    return {
      display: '-webkit-box',
      overflow: 'hidden',
      WebkitBoxOrient: 'vertical',
      WebkitLineClamp: Number(maxRowCount) || undefined,
      wordBreak: Number(maxRowCount) === 1 ? 'break-all' : 'break-word',
      whiteSpace,
    }
  })

  return {
    field: { ...own, showValue },
    maxlength: computed(() => Number(own.limitOf('MAX_LENGTH')) || undefined),
    // It doesn't grow with its text: on a phone that needs three at least.
    rows: Math.max(3, Number(compAttr.rowCount) || 0),
    isSeveralLines: computed(() => Boolean(compAttr.enableLineBreak) && Number(compAttr.maxRowCount) !== 1),
    hasCount: computed(() => compAttr.showTextCount !== false && Boolean(Number(own.limitOf('MAX_LENGTH')))),
    lines,
    onFocus,
    onBlur: () => void (isFocused.value = false),
  }
}
