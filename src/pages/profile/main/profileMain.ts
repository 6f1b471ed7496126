/*
 * Hands out the ProfileMain component as an already resolved promise.
 */
import type { Actions } from '@/common/dispatch'
import ProfileMain from './ProfileMain.vue'

export const getProfileMain: Actions['getProfileMain'] = () => Promise.resolve(ProfileMain)
