export {NoticeSheetHost} from './NoticeSheetHost'
export {askInDusk, type NoticeRequest, showNotice} from './notices'
