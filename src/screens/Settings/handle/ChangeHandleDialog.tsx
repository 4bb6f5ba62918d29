import type {DialogControl} from '@/components/Dialog'

// `names` writes this file: it stands here so that the bundle builds until then.
export const ChangeHandleDialog = (_: {control: DialogControl}) => null
