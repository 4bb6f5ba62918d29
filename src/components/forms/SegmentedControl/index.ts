/** `import * as SegmentedControl from '@/components/forms/SegmentedControl'` */
export {Item, ItemText} from './Item'
export {Root} from './Root'
