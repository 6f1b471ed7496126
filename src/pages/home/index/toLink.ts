/** What a tap on a banner opens, here as in the blocks. */
export { goDetail as toLink } from '~/packages/saas-components/base/banner'
