import { defineStore } from 'pinia'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSystemStore } from '@/common/stores/system/system.store'
import type { PersonRecord } from '@/contracts/profile'
import { getMySelfMessageApi, setPersonMessageApi } from './person.api'

export const useProfileStore = defineStore('profile', {
  state: () => ({
    /** The signed-in member's record; missing until it was read, and when it may be out of date. */
    profileMySelfMessage: undefined as PersonRecord | undefined,
  }),
  actions: {
    /** Reads the record again. Pages that show the member's name, department and picture follow it. */
    async getMySelfMessage(): Promise<PersonRecord> {
      const asker = useLoginStore().authorization
      const person = await getMySelfMessageApi()
      // Somebody else may have signed in meanwhile.
      if (asker !== useLoginStore().authorization) return person
      this.profileMySelfMessage = person
      const { name, fullName, organization, memberDetail } = person
      const user = root.global.currentUser
      if (user?.id === person.id)
        Object.assign(user, {
          ...(name && { name }),
          fullName,
          ...(organization && { organization }),
          headPortraitPath: memberDetail?.headPortraitPath,
        })
      return person
    },
    async setPersonMessage(profile: { headPortrait?: string; summary?: string }): Promise<void> {
      await setPersonMessageApi(profile)
      if (profile.summary !== undefined) this.SET_SUMMARY(profile.summary)
    },
    /** At once: every other change sends it along, and would bring the old one back. */
    SET_SUMMARY(summary: string) {
      const person = this.profileMySelfMessage
      if (person) person.memberDetail = { ...person.memberDetail, summary }
    },
    /** The picture that was just stored, wherever the member's own is shown. */
    SET_HEAD_PICTURE(headPortraitPath: string) {
      const person = this.profileMySelfMessage
      if (person) person.memberDetail = { ...person.memberDetail, headPortraitPath }
      const { userInfo } = useSystemStore()
      if (userInfo.memberDetail) userInfo.memberDetail.headPortraitPath = headPortraitPath
      if (root.global.currentUser)
        Object.assign(root.global.currentUser, { headPortrait: headPortraitPath, headPortraitPath })
    },
  },
})
