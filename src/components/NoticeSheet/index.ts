export {NoticeSheetHost} from './NoticeSheetHost'
export {type NoticeRequest, showNotice} from './notices'
