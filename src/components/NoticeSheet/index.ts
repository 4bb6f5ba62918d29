export {askInDusk, type NoticeRequest, showNotice} from '@/state/shell/notices'
export {NoticeSheetHost} from './NoticeSheetHost'
