export { showField } from '@/components/forms/showField'
