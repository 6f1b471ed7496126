/*
 * Carries out the address actions: the list is fetched through the mall store, while changing the
 * default and deleting pass the `addressId` straight to the mall's API.
 */
import type { Actions } from '@/common/dispatch'
import { makeDefault, removeAddress } from '../shared/mall.api'
import { useIntegralMallStore } from '../shared/mall.store'

export const getAddressList: Actions['getAddressList'] = () => useIntegralMallStore().getAddressList()
export const setDefaultAddress: Actions['setDefaultAddress'] = ({ addressId }) => makeDefault(addressId)
export const deleteAddress: Actions['deleteAddress'] = ({ addressId }) => removeAddress(addressId)
