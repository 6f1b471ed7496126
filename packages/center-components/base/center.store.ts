/*
 * Holds shared state for the centre pages, changed through actions that mostly replace one field.
 * Maps keyed by block are copied with the new entry added, so the entries of other blocks survive.
 * The fields of the package being edited come from one function, which serves both the first state
 * and the reset. Audiences and receivers are kept as JSON text, so readers have to parse them and
 * must expect an empty string before anything is set.
 */
import { defineStore } from 'pinia'
import { readStored } from '@/common/stored'
import '@/common/stores/pinia'

type Fields = Record<string, unknown>
type ByBlock<T> = Record<string, T>
interface PushEdit {
  pushDetail?: Fields & { pushObjects?: unknown }
  audiences?: unknown[]
  positionByMember?: unknown[]
}

/** What is edited; a new package begins with these. */
const nothingEdited = () => ({
  audienceItems: '',
  pushObjects: '',
  currentEditItem: {} as Fields,
  editItem: {} as Fields,
})

// No page uses this store yet.
/** What the pages of the role centres keep while members go from one to the next. Maps go by the `newID` of a block. */
export const useEngineCenterStore = defineStore('engine/center', {
  // State is built by a function, so each store instance gets its own maps and arrays.
  state: () => ({
    expertInfo: {} as Fields,
    directorId: '',
    directorDetail: {} as Fields,
    studyList: {} as ByBlock<unknown[]>,
    formStudyList: {} as ByBlock<unknown[]>,
    listTabType: 1,
    studyManagementList: {} as ByBlock<unknown[]>,
    ...nothingEdited(),
    pushId: '',
    showDetailConfig: {} as ByBlock<unknown>,
    attachments: '' as unknown,
    attachments_preview: [] as unknown[],
    pushRecordId: '',
    personnelDetailQuery: '' as unknown,
    activeTabKey: {} as ByBlock<unknown>,
  }),
  actions: {
    SET_EXPERT(expert: Fields) {
      this.expertInfo = expert
    },
    SET_DIRECTOR_ID(id: string) {
      this.directorId = id
    },
    SET_DIRECTOR_DETAIL(detail: Fields) {
      this.directorDetail = detail
    },
    // Watchers of a whole map hear of a new one only.
    SET_DIRECTOR_STUDYLIST({ newID, list }: { newID: string; list: unknown[] }) {
      this.studyList = { ...this.studyList, [newID]: list }
    },
    SET_DIRECTOR_FORMSTUDYLIST({ newID, list }: { newID: string; list: unknown[] }) {
      this.formStudyList = { ...this.formStudyList, [newID]: list }
    },
    SET_DIRECTOR_LIST_TAB_TYPE(type: number) {
      this.listTabType = type
    },
    SET_DIRECTOR_MANAGEMENT_LIST({ newID, list }: { newID: string; list: unknown[] }) {
      this.studyManagementList = { ...this.studyManagementList, [newID]: list }
    },
    SET_DIRECTOR_CLEARR_EDIT_ITEM() {
      // Resets just the four fields of nothingEdited; pushId, the attachments and the lists of the
      // blocks stay as they were.
      Object.assign(this, nothingEdited())
    },
    SET_DIRECTOR_CURRENT_EDIT_ITEM(item: Fields) {
      this.currentEditItem = item
    },
    SET_DIRECTOR_EDIT_ITEM({ pushDetail = {}, audiences = [], positionByMember = [] }: PushEdit) {
      // An earlier baseInfo survives the spread, but pushDetail and positionByMember are replaced
      // even when the caller leaves them out.
      this.editItem = { ...this.editItem, pushDetail, positionByMember }
      // Unlike the receivers below, audiences are overwritten each time: without any, the text
      // becomes "[]" and the former choice is gone.
      this.audienceItems = JSON.stringify(audiences)
      // An empty array counts as given and is stored as "[]"; a missing or null value leaves the
      // earlier receivers in place.
      if (pushDetail.pushObjects) this.pushObjects = JSON.stringify(pushDetail.pushObjects)
    },
    SET_DIRECTOR_EDIT_ITEM_BASEINFO(baseInfo: Fields) {
      // Merges into editItem, so this may run before or after SET_DIRECTOR_EDIT_ITEM without
      // either losing the other's part.
      this.editItem = { ...this.editItem, baseInfo }
    },
    SET_DIRECTOR_PUSH_PACKAGE_ID(id: string) {
      this.pushId = id
    },
    SET_DIRECTOR_SHOW_DETAIL_CONFIG({ newID, val }: { newID: string; val: unknown }) {
      this.showDetailConfig = { ...this.showDetailConfig, [newID]: val }
    },
    SET_DIRECTOR_ATTACHMENTS(attachments: unknown) {
      this.attachments = attachments
    },
    SET_DIRECTOR_ATTACHMENTS_PREVIEW(list: unknown[]) {
      this.attachments_preview = list
    },
    SET_DIRECTOR_PUSHOBJECTS(list: unknown[]) {
      this.pushObjects = JSON.stringify(list)
    },
    SET_DIRECTOR_AUDIENCES(list: unknown[]) {
      this.audienceItems = JSON.stringify(list)
    },
    SET_PUSHRECORD(id: string) {
      this.pushRecordId = id
    },
    SET_PERSONNELDETAIL_QUERY(query?: unknown) {
      // Any falsy query, an empty string included, falls back to what sessionStorage holds under
      // studyDetail, or to an empty object.
      this.personnelDetailQuery = query || readStored('studyDetail', {}, sessionStorage)
    },
    SET_DIRECTOR_ACTIVE_KEY({ newID, key }: { newID: string; key: unknown }) {
      this.activeTabKey = { ...this.activeTabKey, [newID]: key }
    },
  },
})
