import { defineStore } from 'pinia'
import { root } from '@/common/root'
import { useHomeStore } from '@/common/stores/home/home.store'
import { companyService } from './service'
import { getApproval, getSupplier } from './settings.api'

/** The live service that runs in the page. */
export const WEB_SDK = 3

/** How the member's company makes lives. */
export const useLiveStore = defineStore('live', {
  state: () => ({
    /** Until it is known, or where it can't be had, what the company's settings say. */
    supplier: companyService() === 'vhall' ? WEB_SDK : 0,
    /** Somebody has to agree to a live first. */
    approvalStatus: false,
    createLiveMode: 0,
  }),
  getters: {
    /** What a live of the company is opened with. */
    newliveType: ({ supplier }): number | string => (supplier === WEB_SDK ? 7 : ''),
  },
  actions: {
    async setSupplierVal(organizationId: string) {
      const { supplier, createLiveMode = 0 } = await getSupplier(organizationId)
      this.$patch({ supplier: Number(supplier), createLiveMode: Number(createLiveMode) })
    },
    async setApprovalStatusVal(organizationId: string) {
      this.approvalStatus = Boolean(Number((await getApproval(organizationId)).approvalStatus))
    },
  },
})

/** Loads both anew; rejects when one of them can't be had. */
export async function loadLiveSettings(): Promise<void> {
  const live = useLiveStore()
  const { currentUser } = root.global
  const other = useHomeStore().homeUserFirstDatas?.organization?.id ?? '1'
  await Promise.all([
    live.setSupplierVal(currentUser?.rootOrganization?.id ?? other),
    live.setApprovalStatusVal(currentUser?.organization?.id ?? other),
  ])
}
