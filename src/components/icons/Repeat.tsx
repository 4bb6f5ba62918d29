import {RepeatAll} from './RepeatAll'
import {RepeatOne} from './RepeatOne'
import type {IconProps} from './template'

/** `one` shows that a single track repeats. */
export const Repeat = ({one, ...props}: IconProps & {one?: boolean}) =>
  one ? <RepeatOne {...props} /> : <RepeatAll {...props} />
