/** The seconds of "05:30" or "1:02:03". */
export const parseTimestampToSeconds = (time: string): number =>
  time.split(':').reduce((sum, part) => sum * 60 + Number(part), 0)
