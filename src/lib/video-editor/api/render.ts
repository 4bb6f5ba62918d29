import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'

export interface UploadPlace {
  /** Takes the file once, without a token: it is a secret. */
  uploadUrl: string
  key: string
}

export interface RenderStatus {
  /** "completed", "failed", or another word while it is at work. */
  status: string
  /** Of the finished video. */
  url?: string
  error?: string
  /** In per cent. */
  progress?: number
}

const PATH = '/api/v1/video/render'

export const presignUpload = async (
  input: {did: string; extension: string; contentType: string},
  client = getMirvakApiClient(),
) => unwrap(await client.post<UploadPlace>(`${PATH}/presign-upload`, input))

/** Starts to make a video, and gives the job's id. */
export async function submitRender(
  composition: object,
  mediaKeys: Record<string, string>,
  client = getMirvakApiClient(),
): Promise<string> {
  const {jobId} = unwrap(await client.post<{jobId: string}>(PATH, {composition, mediaKeys}))
  return jobId
}

export const pollRenderProgress = async (jobId: string, client = getMirvakApiClient()) =>
  unwrap(await client.get<RenderStatus>(`${PATH}/${encodeURIComponent(jobId)}`))
