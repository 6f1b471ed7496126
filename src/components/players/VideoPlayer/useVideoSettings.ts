/*
 * Merges the course's or system's player configuration with choices kept in local storage into one
 * reactive state. Reading runs at once and again whenever the configuration, the available
 * definitions or the speed switch change; a native player's event can also trigger it and then
 * outranks the stored speed and definition. The keep and flip methods write storage and state
 * together, so a later read finds the same choice.
 */
import { computed, reactive, watch } from 'vue'
import { keepStored } from '@/common/stored'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { NativePlayerEvent, PlayerConfig, VideoSource } from '@/contracts/players'
import { nameOfDefinition, rateOf, readDefinition, readRates, readSwitch } from './playerConfig'

type Switch = 'autoPlayConfig' | 'autoCut'

/** Speed, definition and switches: what the company offers, and what this phone remembers. */
export function useVideoSettings(
  sources: () => VideoSource[],
  remembersSpeed: () => boolean,
  speedKey = 'videoRateContinue',
) {
  const study = useStudyStore()
  const sys = useSysStore()
  const playerConfig = computed<PlayerConfig>(() => {
    const own = study.course.playerConfig
    // An empty course configuration counts as none; the two are never mixed.
    return Object.keys(own ?? {}).length ? own : (sys.rule<PlayerConfig>('PLAYER_PARAMETER_CONFIG') ?? {})
  })
  const state = reactive({
    speed: [] as string[],
    curSpeed: '1.0x',
    curDef: 0,
    autoPlayConfig: false,
    autoCut: false,
    showAutoPlay: true,
    showAutoCut: true,
  })

  /** A native player tells how it plays; else what was chosen last counts. */
  function read(event?: NativePlayerEvent): void {
    const config = playerConfig.value
    const { speed, usual } = readRates(config)
    const wanted = event?.videoRate ?? localStorage.getItem(speedKey)
    // Compared by rate, not by text, so the state holds a label from the offered list. A stored
    // speed that is no longer offered falls back to the usual one.
    const known = speed.find((label) => wanted && rateOf(label) === rateOf(String(wanted)))
    const autoCut = readSwitch(config.autoCut, localStorage.getItem('autoCut'))
    const autoPlay = readSwitch(config.autoPlay, localStorage.getItem('autoPlayConfig'))
    Object.assign(state, {
      speed,
      ...(remembersSpeed() && { curSpeed: known ?? usual }),
      curDef: readDefinition(
        config,
        sources(),
        nameOfDefinition(event?.videoDef) ?? localStorage.getItem('savedDefinition') ?? undefined,
      ),
      autoCut: autoCut.isOn,
      showAutoCut: autoCut.isShown,
      autoPlayConfig: autoPlay.isOn,
      showAutoPlay: autoPlay.isShown,
    })
  }
  // The codes are joined into a string, so a new array with the same definitions does not cause
  // another read.
  watch(
    [
      playerConfig,
      () =>
        sources()
          .map(({ def }) => def)
          .join(),
      remembersSpeed,
    ],
    () => read(),
    { immediate: true },
  )

  return {
    playerConfig,
    state,
    read,
    keepSpeed(label: string): void {
      keepStored(speedKey, label)
      state.curSpeed = label
    },
    keepDefinition(code: number): void {
      // A code without a name is stored as 'sd', while the state keeps the code itself.
      keepStored('savedDefinition', nameOfDefinition(code) ?? 'sd')
      state.curDef = code
    },
    flip(name: Switch): void {
      state[name] = !state[name]
      // Stored as '1' for on and '2' for off.
      keepStored(name, state[name] ? '1' : '2')
    },
  }
}
export type VideoSettings = ReturnType<typeof useVideoSettings>
