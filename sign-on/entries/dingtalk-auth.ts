import { dingtalkAuth } from '../pages/portal'

void dingtalkAuth()
