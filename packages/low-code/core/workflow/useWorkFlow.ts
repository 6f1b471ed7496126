/*
 * Keeps one workflow design in a Pinia store. setInitData loads it and hands it to changeInitData,
 * which replaces the design, global and initial data but merges the user data into what is there.
 * The change actions then merge single entries in place, and the getters derive the node id and
 * the check results. cleanData must run between two designs if no user data of the first is to
 * stay.
 */
import { defineStore } from 'pinia'
import '@/common/stores/pinia'
import { getMenuId } from '../menuId'
import { loadProcessDesign, type DesignRequest, type ProcessDesign } from './processDesign'

type Fields = Record<string, unknown>

/**
 * A function, because each reset needs new nested objects and a newly read menu id; one shared
 * object would carry old edits over.
 */
const firstState = () => ({
  navData: { pageType: '', pageTypeIndex: -1, defaultIndex: -1 },
  designData: { globalNodeId: 0 } as Fields & { globalNodeId?: number },
  globalData: {} as Fields,
  designConfig: {} as Fields,
  userData: {
    validate: [] as unknown[],
    objectSourse: [] as unknown[],
    globalCheck: false,
    globalCheckStatus: true,
    nodeCheck: false,
    nodeCheckStatus: false,
    activeArr: [] as unknown[],
  } as Fields & { activeArr: unknown[] },
  /** As it was loaded, to compare with. */
  apiInitData: {} as Fields,
  menuId: getMenuId(),
})

/** The workflow whose design stands open, for the pages that edit it: like the designer they are a program of their own. */
export const useWorkFlow = defineStore('workFlow', {
  state: firstState,
  getters: {
    /** "n007": the next node's. */
    nodeId: ({ designData }): string =>
      `n${String(designData.globalNodeId ?? 0)
        .slice(-3)
        .padStart(3, '0')}`,
    validate: ({ userData }) => userData.validate,
    objectSourse: ({ userData }) => userData.objectSourse,
    globalCheckResult: ({ userData }) => (userData.globalCheck ? userData.globalCheckStatus : true),
    // nodeCheckStatus starts as false, so without the nodeCheck test a node nobody has checked
    // would count as failed.
    nodeCheckResult: ({ userData }) => (userData.nodeCheck ? userData.nodeCheckStatus : true),
  },
  actions: {
    async setInitData(request: DesignRequest) {
      this.changeInitData(await loadProcessDesign(request), request.defaultDesignData)
    },
    // The default steps in only where designData is undefined. The copies are shallow: nested
    // objects stay shared with `design`.
    changeInitData(design: ProcessDesign, defaultDesignData: object = {}) {
      const { designData = defaultDesignData, globalData, apiInitData, userData, navData } = design
      this.designData = { ...designData }
      this.globalData = { ...globalData }
      this.apiInitData = { ...apiInitData }
      Object.assign(this.userData, userData)
      this.navData.defaultIndex = navData.defaultIndex ?? 0
    },
    // An empty pageType or a negative index leaves both values as they were; 0 is a valid index.
    changeNavData({ pageType, pageTypeIndex }: { pageType: string; pageTypeIndex: number }) {
      if (pageType && pageTypeIndex > -1) Object.assign(this.navData, { pageType, pageTypeIndex })
    },
    changeGlobalData(entries: Fields) {
      Object.assign(this.globalData, entries)
    },
    changeDesignData(entries: Fields) {
      Object.assign(this.designData, entries)
    },
    changeUserData(entries: Fields) {
      Object.assign(this.userData, entries)
    },
    changeApiInitData(entries: Fields) {
      Object.assign(this.apiInitData, entries)
    },
    changeActiceArr(item: unknown) {
      this.userData.activeArr.push(item)
    },
    cleanData() {
      this.$state = firstState()
    },
  },
})
