import { freeAuth } from '../pages/portal'

void freeAuth()
