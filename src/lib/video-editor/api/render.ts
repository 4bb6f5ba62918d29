import {having, id, need, number, row, text} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'

interface UploadPlace {
  /** Takes the file once, without a token: it is a secret. */
  uploadUrl: string
  key: string
}

const readUploadPlace = row<UploadPlace>({uploadUrl: need(text), key: need(text)})

interface RenderStatus {
  /** "completed", "failed", or another word while it is at work. */
  status: string
  /** Of the finished video. */
  url?: string
  error?: string
  /** In per cent. */
  progress?: number
}

const readRenderStatus = row<RenderStatus>({
  status: need(text),
  url: text,
  error: text,
  progress: number,
})

const PATH = '/api/v1/video/render'

export const presignUpload = async (
  input: {did: string; extension: string; contentType: string},
  client = getMirvakApiClient(),
) => unwrap(await client.post(`${PATH}/presign-upload`, input), readUploadPlace)

/** Starts to make a video, and gives the job's id. */
export async function submitRender(
  composition: object,
  mediaKeys: Record<string, string>,
  client = getMirvakApiClient(),
): Promise<string> {
  const {jobId} = unwrap(
    await client.post(PATH, {composition, mediaKeys}),
    having({jobId: need(id)}),
  )
  return jobId
}

export const pollRenderProgress = async (jobId: string, client = getMirvakApiClient()) =>
  unwrap(await client.get(`${PATH}/${idInPath(jobId)}`), readRenderStatus)
