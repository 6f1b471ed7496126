import { commonAuth } from '../pages/portal'

void commonAuth()
