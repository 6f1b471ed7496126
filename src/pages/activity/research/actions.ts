/*
 * Maps both questionnaire actions to one lazy import of their module.
 */
import type { ServedActions } from '@/common/dispatch'

const research = () => import('./openResearch')

export default { research_activity_access: research, before_research: research } satisfies ServedActions
