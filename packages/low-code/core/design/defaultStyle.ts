/*
 * Makes the first style settings of a component from its name, its type, the device and the width
 * mode. The settings are built anew on each call, except for `styleSwitch`, which points to one of
 * the module's shared tables, so a change made inside it would show in later results too.
 */
import type { PageComponent } from '@/contracts/lowCode'

const sides = <T>(value: T) => ({ top: value, right: value, bottom: value, left: value })
const px = (value: number | string) => ({ value, unit: 'px' })

/** The two looks of a field. */
const LOOKS = {
  switch: {
    value: 4,
    options: [
      { label: '勾选样式', value: 3 },
      { label: '开关样式', value: 4 },
    ],
  },
  field: {
    value: 1,
    options: [
      { label: '管理端风格样式', value: 1 },
      { label: '学员端风格样式', value: 2 },
    ],
  },
}

/** What the style panels of the designer begin with. Without any settings a component looks as the app does. */
export function getDefaultStyleConfig(
  { compName, type }: Pick<PageComponent, 'compName' | 'type'>,
  { isPhone = true, widthMode = 1 }: { isPhone?: boolean; widthMode?: 1 | 2 } = {},
) {
  // Mode 2 starts at 100 px, mode 1 at 12 box-count. A position-container gets the 100 px as well,
  // even while its `mode` stays 1.
  const isFree = compName === 'position-container' || widthMode === 2
  // For other types than 'form' the last spread gets false and adds no key.
  return {
    direction: 'inherit',
    size: {
      width: { mode: widthMode, type: '1', ...(isFree ? px(100) : { value: 12, unit: 'box-count' }) },
      height: { mode: 1, type: '1', ...px('') },
      minHeight: px(''),
      maxHeight: px(''),
      overflow: { value: 'auto' },
    },
    background: { type: 'color', colorValue: '#FFFFFF', backgroundImageType: 'scale-down' },
    opacity: { opacityValue: 100 },
    font: {
      fontFamily: '"Microsoft YaHei", sans-serif',
      fontSize: 14,
      color: isPhone ? '#262626' : '#333',
      textAlign: 'left',
      verticalAlign: 'middle',
    },
    margin: sides(0),
    padding: sides(0),
    border: { color: '#333333', style: 'solid', width: 1, show: sides(false) },
    radius: { size: 4, position: sides(false) },
    shadow: { color: '#333333', direction: 'rightdown', long: 0 },
    ...(type === 'form' && { styleSwitch: LOOKS[compName === 'switch' ? 'switch' : 'field'] }),
  }
}
