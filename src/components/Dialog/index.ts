export {Close, Handle, Inner, ScrollableInner} from './bodies'
export {
  Context,
  createDialogControl,
  type DialogControl,
  useDialogContext,
  useDialogControl,
} from './context'
export {FloatingHeader, Header, HeaderText} from './Header'
export {FlatListFooter, InnerFlatList} from './list'
export {Outer} from './Outer'
