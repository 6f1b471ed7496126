import { wechatAuth } from '../pages/portal'

void wechatAuth()
