import { dispatch } from '../dispatch'
import { quietly } from '../quietly'
import { useLeft } from './useLeft'

/** Tells the messenger what its own menus share of this page. The answer may come when another one is in front. */
export function useShareCard(): (card: { imgUrl: string; title: string }) => void {
  const isLeft = useLeft()
  return (card) => void (isLeft() || quietly('share card', dispatch('wechatConfig', card)))
}
