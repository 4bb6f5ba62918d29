/** `import * as Toggle from '@/components/forms/Toggle'` */
export {useItemContext} from './context'
export {Group} from './Group'
export {Item, LabelText} from './Item'
export {createSharedToggleStyles} from './look'
export {BaseRadio, Checkbox, Platform, Radio, Switch} from './visuals'
