/*
 * Serves the profile actions that read or change the member's record by passing them to the
 * profile store, and reads rule settings for the member's company.
 */
import { getRuleConfig } from '@/common/api/rules.api'
import type { Actions } from '@/common/dispatch'
import { root } from '@/common/root'
import { useProfileStore } from './person.store'

export const getMemberDetail: Actions['getMemberDetail'] = () => useProfileStore().getMySelfMessage()
export const setPersonMessage: Actions['setPersonMessage'] = (profile) => useProfileStore().setPersonMessage(profile)

/**
 * Before a user is known, the optional chain gives undefined as the organizationId.
 */
export const personalCenterConfig: Actions['personalCenterConfig'] = ({ key }) =>
  getRuleConfig({ key, organizationId: root.global.currentUser?.rootOrganization?.id })
