export {NoticeSheetHost} from './NoticeSheetHost'
export {type NoticeAction, type NoticeRequest, showNotice} from './notices'
