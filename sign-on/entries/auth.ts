import { signOn } from '../pages/auth'

void signOn()
