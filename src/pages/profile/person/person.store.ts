import { defineStore } from 'pinia'
import { root } from '@/common/root'
import { useSystemStore } from '@/common/stores/system/system.store'
import type { PersonRecord } from '@/contracts/profile'
import { editPersonApi, getMySelfMessageApi, setPersonMessageApi, type PersonFields } from './person.api'

export const useProfileStore = defineStore('profile', {
  state: () => ({
    /** The signed-in member's record; missing until it was read. */
    profileMySelfMessage: undefined as PersonRecord | undefined,
  }),
  actions: {
    /** Reads the record again. Pages that show the member's name, department and picture follow it. */
    async getMySelfMessage(): Promise<PersonRecord> {
      const person = await getMySelfMessageApi()
      this.profileMySelfMessage = person
      const { name, fullName, organization, memberDetail } = person
      const told = { name, fullName, organization, headPortraitPath: memberDetail?.headPortraitPath }
      const user = root.global.currentUser
      // What the record leaves out stays as it is known.
      if (user?.id === person.id)
        Object.assign(user, Object.fromEntries(Object.entries(told).filter(([, value]) => value)))
      return person
    },
    async detail(): Promise<NonNullable<PersonRecord['memberDetail']>> {
      return (this.profileMySelfMessage ?? (await this.getMySelfMessage())).memberDetail ?? {}
    },
    /** The summary travels with every change, and would be wiped without it; so does the kind of a number. */
    async edit(fields: PersonFields): Promise<void> {
      const known = await this.detail()
      const { summary = known.summary ?? '', credentialType = known.credentialType } = fields
      await editPersonApi({ sourceFrom: 1, ...fields, summary, ...(fields.credentialValue && { credentialType }) })
      Object.assign(known, { summary, credentialType })
    },
    async setPersonMessage(profile: { headPortrait?: string; summary?: string }): Promise<void> {
      const known = await this.detail()
      const { summary = known.summary ?? '' } = profile
      await setPersonMessageApi({ ...profile, summary })
      known.summary = summary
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
