import { useSysStore } from '@/common/stores/sys/sys.store'

/** Tenants hold their lives on one of two services. */
export const hasStudyLives = (): boolean => Number(useSysStore().settingData.liveSwitch) === 1
/** What the live room is opened with. */
export const liveServiceCode = (): number | string => (hasStudyLives() ? '' : 7)
