export {getInitialLink as getStartLink} from '@/platform/links'
