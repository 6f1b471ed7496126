import { promiseTimeout } from '@vueuse/core'
import { defineStore } from 'pinia'
import { root } from '@/common/root'
import { useSystemStore } from '@/common/stores/system/system.store'
import type { PersonRecord } from '@/contracts/profile'
import { editPersonApi, getMySelfMessageApi, setPersonMessageApi, type PersonFields } from './person.api'
import { sameMember } from './sameMember'

/** The next change waits no longer for one whose answer may be lost. On a slow line its two requests take less. */
const PATIENCE = 10_000
/** Settles when the next change may begin. */
let last: Promise<unknown> = Promise.resolve()
let readings = 0

export const useProfileStore = defineStore('profile', {
  state: () => ({
    /** The signed-in member's record; missing until it was read, and when it may be out of date. */
    profileMySelfMessage: undefined as PersonRecord | undefined,
  }),
  actions: {
    /** Reads the record again. Pages that show the member's name, department and picture follow it. */
    async getMySelfMessage(): Promise<PersonRecord> {
      const own = ++readings
      const person = await getMySelfMessageApi()
      // A later reading knows of more changes. (What others had asked for before this member signed in, `http` refuses.)
      if (own !== readings) return person
      this.profileMySelfMessage = person
      const { name, fullName, organization, memberDetail } = person
      const told = { name, fullName, organization, headPortraitPath: memberDetail?.headPortraitPath }
      const user = root.global.currentUser
      // What the record leaves out stays as it is known.
      if (user?.id === person.id)
        Object.assign(user, Object.fromEntries(Object.entries(told).filter(([, value]) => value)))
      return person
    },
    /**
     * The summary travels with every change, and would be wiped without it. It may have been replaced elsewhere, or by a
     * change whose answer got lost: so it is read first, and the changes go one after the other.
     */
    change<Fields extends { summary?: string }>(
      fields: Fields,
      send: (fields: Fields, known: PersonRecord['memberDetail']) => Promise<void>,
    ): Promise<void> {
      const before = last
      const saved = sameMember(() => before).then(async () => {
        const known = fields.summary === undefined ? (await getMySelfMessageApi()).memberDetail : undefined
        const summary = fields.summary ?? known?.summary ?? ''
        await send({ ...fields, summary }, known)
        this.SET_SUMMARY(summary)
      })
      last = before.then(() => Promise.race([saved.catch(() => undefined), promiseTimeout(PATIENCE)]))
      return saved
    },
    edit(fields: PersonFields): Promise<void> {
      return this.change(fields, (all, known) =>
        // A number is of the kind that stands on the server: its dialog may have opened before that was read again.
        editPersonApi({ sourceFrom: 1, ...all, ...(all.credentialValue && { credentialType: known?.credentialType }) }),
      )
    },
    setPersonMessage(profile: { headPortrait?: string; summary?: string }): Promise<void> {
      return this.change(profile, setPersonMessageApi)
    },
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
