import { defineStore } from 'pinia'
import type { AudienceMember, PackageFile, PackageItem } from '../packages.api'

export interface Notice {
  isNotice: boolean
  noticeContent: string
}
/** A package while it is put together. */
export interface WorkingPackage {
  /** Empty until it is stored. */
  id: string
  coverPath: string
  name: string
  finishTime: number | null
  description: string
  shelves: string
  /** As in `packageStates`. */
  status: number
  /** The state in which it was opened: who was sent a package keeps it. */
  outerStatus: number
  pushObjects: PackageItem[]
  attachments: PackageFile[]
  /** Whether the members are told when it is published, and in which words. */
  notice: Notice
  /** Marks it from the first try to store it: sent again after a lost answer, changed or not, it still stands once. */
  requestId: string
}
export const emptyPackage = (): WorkingPackage => ({
  id: '',
  coverPath: '',
  name: '',
  finishTime: null,
  description: '',
  shelves: '',
  status: 1,
  outerStatus: 1,
  pushObjects: [],
  attachments: [],
  notice: { isNotice: true, noticeContent: '' },
  requestId: '',
})

/** What the editor and the pages over it share. They hand in new lists and change none in place; only files are added to theirs, as phones bring them. */
export const useLearningPackageStore = defineStore('learningPackage', {
  state: () => ({
    learningPackage: emptyPackage(),
    /** While content is chosen. */
    learningPackagePushObjects: [] as PackageItem[],
    learningPackageMembers: [] as AudienceMember[],
    /** Which package the editor below is about. Empty once it is out, and after the app was loaded anew: then there is nothing to work on. */
    about: '',
  }),
  actions: {
    SET_LEARNING_PACKAGE(record: WorkingPackage) {
      this.learningPackage = record
    },
    SET_LEARNING_PACKAGE_PUSH_OBJECTS(items: PackageItem[]) {
      this.learningPackagePushObjects = items
    },
    SET_LEARNING_PACKAGE_PUSH_HOMEWORK(items: PackageItem[]) {
      this.learningPackagePushObjects = [...this.learningPackagePushObjects, ...items]
    },
    SET_LEARNING_PACKAGE_MEMBERS(members: AudienceMember[]) {
      this.learningPackageMembers = members
    },
    RESET_LEARNING_PACKAGE() {
      this.$reset()
    },
  },
})
