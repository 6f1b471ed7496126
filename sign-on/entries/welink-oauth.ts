import { welinkOauth } from '../pages/welink'

void welinkOauth()
