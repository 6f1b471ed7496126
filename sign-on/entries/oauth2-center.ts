import { oauth2Center } from '../pages/oauth2Center'

void oauth2Center()
