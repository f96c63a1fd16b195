import { TEST_RUNNING_DIGITAL_USER_GUIDE } from '@/core/flags';
import { httpClient } from '@/core/http';
import { asSent, list, page, record, read, text, type Read, type Reader } from '@/core/read';

const fault = record({ node: text, description: text, scheme: text });
export type FaultCodeRecord = Read<typeof fault>;

/** What a fault code means, the codes as the user typed them. */
export const reqFaultCode = (spn: string, fmi: string) =>
  read(httpClient.get('/app/app-foundation/v1.0/fault-codes/list', { spn, fmi }), page(fault));

const light = record({ icon: text, name: text });
export type IndicatorLight = Read<typeof light>;

/** Lights by the number of their colour: 1 red, 2 yellow, 3 green, 4 blue, 5 white. */
export const lightGroups: Reader<Record<string, IndicatorLight[]>> = (value) =>
  Object.fromEntries(
    Object.entries(record({})(value) ?? {}).map(([colour, lights]) => [colour, list(light)(lights)]),
  );

/** The lights of the dashboard. */
export const reqLights = () =>
  read(httpClient.get('/app/app-foundation/v1.0/vehicle-light/list'), lightGroups);

export const manual = record({
  id: asSent,
  title: text,
  /** The cover's address. */
  url: text,
  fileSize: text,
  createTime: text,
  /** The address of the PDF file or, in builds that show web pages, of the page. */
  content: text,
});
export type VehicleManualRecord = Read<typeof manual>;

export const reqManuals = () =>
  read(
    httpClient.get(
      `/app/app-foundation/v1.0/vehicle-manual/${TEST_RUNNING_DIGITAL_USER_GUIDE ? 'listV2' : 'list'}`,
    ),
    page(manual),
  );
