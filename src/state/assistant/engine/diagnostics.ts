import type {AiEngineState} from '@/state/assistant/model/state'

/** For those who help. It holds nothing that somebody asked or was told. */
export function diagnosticsOf(engine: AiEngineState): string {
  const {status, tier, report, spec, installed, loaded, gpu, hot, log} = engine
  const phone = `ram=${report?.ramGb ?? '?'}GB model=${report?.model ?? '?'} year=${report?.year ?? '?'}`
  return [
    `status=${status} tier=${tier ?? '-'} ${phone}`,
    `spec=${spec?.id ?? '-'} installed=${installed?.path ?? '-'} loaded=${loaded} gpu=${gpu ?? '?'} hot=${hot}`,
    ...log,
  ].join('\n')
}
