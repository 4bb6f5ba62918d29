import {list, type Read} from '@/atproto/lexicon/read'
import {promised} from './client'

/** A list of the backend in the form that the app relies on: rows that can't be read are left out. */
export const readRows = <Row>(rows: unknown, read: Read<Row>): Row[] => promised(list(read))(rows)
