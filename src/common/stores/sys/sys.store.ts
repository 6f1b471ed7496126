import { defineStore } from 'pinia'
import type { CloudFileConfig, RuleConfigs, SettingData } from '@/common/identity/session.types'
import { settings } from '@/common/settings/site'
import { readText } from '@/common/stored'
import '../pinia'
import { keptTenant } from './keptTenant'

/** Which channels the share sheets offer; 1 is on. */
export interface ShareConfig {
  switchOpen?: number
  weChat?: number
  weChatFriend?: number
  qq?: number
  blog?: number
  ask?: number
}
/** Rewards in the community; `askSwitch` "1" is on. */
export interface RewardConfig {
  askSwitch?: string
  rewardText?: string
  reward1?: number
  reward2?: number
  reward3?: number
  rewardCustom?: number
  [field: string]: unknown
}

let lowering: ReturnType<typeof setTimeout> | undefined

export const useSysStore = defineStore('sys', {
  state: () => ({
    /** Those of the last start, or nothing, until the settings are in: `whenSettings()` waits for them. */
    ...keptTenant(),
    ruleConfigAll: {} as RuleConfigs,
    /** Names of the page components whose instances are kept. */
    keepAliveList: [] as string[],
    /** Which business types show simplified detail pages. */
    moduleSimplificationSwitch: {} as Record<string, boolean>,
    /** The open home is a branch's. */
    branchMark: false,
    /** The loading mask is up. */
    loading: false,
  }),
  getters: {
    cloudFileOpenFlag: (state): boolean => String(state.cloudFileConfig.cloudFileOpen) === '1',
    /** Root of stored files. */
    viewUrl: (state): string => state.settingData.resourceConfigs?.find(({ id }) => id === 'default')?.viewUrl ?? '',
    /** Scheme and host of the tenant's site, where its sockets are. */
    domain: (): string => settings().global.hostName.split('/').slice(0, 3).join('/'),
    isBusinessCompany: (state): boolean => Boolean(state.settingData.isBusinessCompany),
    archiverSwitch: (state): number => Number(state.settingData.archiverSwitch ?? 0),
    archiverTime: (state): number => Number(state.settingData.archiverTime ?? 0),
    paasTrainSwitch: (state): number => Number(state.settingData.paasTrainSwitch ?? 0),
    /** The parsed value of a rule; undefined for one that is not set up or damaged: readers take it for one that is switched off. */
    rule:
      (state) =>
      <T = Record<string, unknown>>(key: string): T | undefined =>
        readText<T | undefined>(state.ruleConfigAll[key]?.value, undefined),
    shareConfig(): ShareConfig {
      return this.rule<ShareConfig>('SHARE_CONFIG') ?? {}
    },
    reward(): RewardConfig {
      return this.rule<RewardConfig>('REWARD_RULE_CONFIG') ?? {}
    },
    payConfigIsOpen(): boolean {
      return Number(this.rule<{ paySwitch?: number }>('KNOWLEDGE_OPERATION_PAY_CONFIG')?.paySwitch) === 1
    },
    currencyName(): string {
      return this.rule<{ currencyName?: string }>('CURRENCY_RULE_CONFIG')?.currencyName ?? ''
    },
    communityConvention(): { convention?: string; [field: string]: unknown } | undefined {
      return this.rule('COMMUNITY_CONVENTION_CONFIG')
    },
    medalIsOpen: (state): boolean => state.ruleConfigAll.MEDAL_CONFIG?.value === '1',
  },
  actions: {
    /** Raises the loading mask; with a number it falls by itself after so many seconds. */
    MASK(seconds?: number) {
      clearTimeout(lowering)
      this.loading = true
      if (seconds) lowering = setTimeout(() => this.UNMASK(), seconds * 1000)
    },
    UNMASK() {
      clearTimeout(lowering)
      this.loading = false
    },
    SYSTEM_SET_SETTING_DATA(data: SettingData) {
      this.settingData = data
    },
    SET_CLOUD_FILE_CONFIG(config: CloudFileConfig) {
      this.cloudFileConfig = config
    },
    /** Keys that are not given stay. */
    SET_RULE_CONFIG_ALL(rules: RuleConfigs) {
      this.ruleConfigAll = { ...this.ruleConfigAll, ...rules }
    },
    SET_MODULE_SIMPLIFICATION_SWITCH(switches: Record<string, boolean>) {
      this.moduleSimplificationSwitch = switches
    },
    SET_BRANCH_MARK(isBranch: boolean) {
      this.branchMark = isBranch
    },
    ADD_KEEP_ROUTE(name: string) {
      if (!this.keepAliveList.includes(name)) this.keepAliveList.push(name)
    },
    /** The page is built afresh on its next visit. */
    DEL_KEEP_ROUTE(name: string) {
      this.keepAliveList = this.keepAliveList.filter((other) => other !== name)
    },
    // No page needs it yet.
    CHANGE_LOADING(isLoading: boolean) {
      if (isLoading) this.MASK()
      else this.UNMASK()
    },
  },
})
