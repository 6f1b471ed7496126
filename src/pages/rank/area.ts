export { routes } from './firstRoutes'
