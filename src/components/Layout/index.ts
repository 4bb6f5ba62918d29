/** The layout kit's one entry point: `import * as Layout from '@/components/Layout'`. */
export * from './constants'
export * as Header from './header'
export {ViewHeader} from './header'
export {Center, Content, KeyboardAwareContent, Screen} from './screen'
