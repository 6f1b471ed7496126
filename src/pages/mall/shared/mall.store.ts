import { defineStore } from 'pinia'
import type { DeliveryAddress } from '@/contracts/mall'
import '@/common/stores/pinia'
import { findAddresses } from './mall.api'

export interface OrderInfo {
  /** What is being ordered. */
  goodsId: string
  curSelAddress: DeliveryAddress | null
  goodsNum: number | string
  goodsNotes: string
  /** "mode1": collected at a station; any other: delivered. */
  distributionMode: string
  selPickupArea: string
  selPickupPoint: string
}
export const PICKUP = 'mode1'
export const DELIVERY = 'mode2'

const emptyOrder = (): OrderInfo => ({
  goodsId: '',
  curSelAddress: null,
  goodsNum: 1,
  goodsNotes: '',
  distributionMode: DELIVERY,
  selPickupArea: '',
  selPickupPoint: '',
})

/** The member's addresses, and the order in progress: it outlives the way to the address pages and back. Signing out empties it. */
export const useIntegralMallStore = defineStore('integralMall', {
  state: () => ({
    addressList: [] as DeliveryAddress[],
    orderInfo: emptyOrder(),
  }),
  actions: {
    SET_ADDRESS_LIST(list: DeliveryAddress[]) {
      this.addressList = list
    },
    SET_ORDER_INFO(order: OrderInfo) {
      this.orderInfo = order
    },
    SET_ORDER_INFO_ADDRESS(address: DeliveryAddress | null) {
      this.orderInfo.curSelAddress = address
    },
    /** Nothing of the last order stays but the address. */
    beginOrder(goodsId: string, goodsNum: number) {
      this.orderInfo = { ...emptyOrder(), curSelAddress: this.orderInfo.curSelAddress, goodsId, goodsNum }
    },
    async getAddressList(): Promise<DeliveryAddress[]> {
      const list = (await findAddresses()) ?? []
      this.addressList = list
      // The chosen one may have been changed since, also by a save whose answer got lost.
      const chosen = list.find(({ id }) => id === this.orderInfo.curSelAddress?.id)
      if (chosen) this.SET_ORDER_INFO_ADDRESS(chosen)
      return list
    },
  },
})
