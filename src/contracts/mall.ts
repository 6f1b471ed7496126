export interface DeliveryAddress {
  id: string
  recipient: string
  recipientNumber: string
  recipientAddress: string
  postcode?: string
  /** 1: goes out to this one unless another is chosen. */
  isDefault: number
}

declare module '@/common/dispatch' {
  interface Actions {
    /** Takes the turn that the code of a lottery gives. Rejects with the `errorCode` that says why not. */
    homeGetLottery: (lottery: { activityId: string }) => Promise<void>
    /** The member's addresses, also kept in the mall's store. */
    getAddressList: () => Promise<DeliveryAddress[]>
    setDefaultAddress: (address: { addressId: string }) => Promise<void>
    deleteAddress: (address: { addressId: string }) => Promise<void>
    /** What the company has announced. */
    loadNoticeList: () => Promise<{ id: string; title: string }[]>
  }
}
