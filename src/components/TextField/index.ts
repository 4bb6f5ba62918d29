/** Text inputs: `import * as TextField from '@/components/TextField'`. */
export {createInput, Input, type InputProps, Root} from './Input'
export {useSharedInputStyles} from './look'
export {GhostText, Icon, LabelText, SuffixText} from './pieces'
