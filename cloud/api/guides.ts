/*
 * Answers three lookups with reference material for drivers: fault codes by spn and fmi, indicator
 * lights by colour, and the PDF manuals. Each handler calls `requireAccount` before it builds its
 * reply, and nothing is changed. Faults and lights come from imported tables; of the manuals, only
 * the file sizes are read from disk, anew for each request.
 */
import { statSync } from 'node:fs';
import type { FaultCodeRecord, IndicatorLight, VehicleManualRecord } from '@/api/guides';
import type { PagedRecords } from '@/core/http';
import { pageAddress, pictureAddress } from '../addresses';
import type { CloudPart } from '../context';
import { faults } from '../guides/faults';
import { lights } from '../guides/lights';
import { driveOnWords } from '../guides/table';
import { ok } from '../reply';

/** The PDF files of cloud/pages/manuals; `scripts/manuals.mjs` prints them. */
const manuals = [
  { file: 'tractor-electric', title: '纯电牵引车（6x4）使用说明书', published: '2026-11-20' },
  { file: 'tractor-hydrogen', title: '氢燃料牵引车（6x4）使用说明书', published: '2026-11-20' },
  { file: 'emergency-card', title: '高压与氢安全应急手册', published: '2026-12-01' },
];

/**
 * The path is relative to the directory the server was started in. `statSync` throws if the file
 * is missing, which fails the whole manual list. 1572864 bytes become "1.5MB".
 */
const sizeOf = (file: string) => `${(statSync(file).size / 1024 / 1024).toFixed(1)}MB`;

const guides: CloudPart = (app, cloud) => {
  const family = '/app/app-foundation/v1.0';

  app.get<{ Querystring: { spn?: string; fmi?: string } }>(`${family}/fault-codes/list`, async (request) => {
    cloud.requireAccount(request);
    const { spn = '', fmi = '' } = request.query;
    // Codes are compared as text after trimming: " 100 " finds "100", but "0100" does not.
    const records = faults
      .filter((fault) => fault.spn === spn.trim() && fault.fmi === fmi.trim())
      .map(({ node, description, driveOn, scheme }): FaultCodeRecord => ({
        node,
        description,
        // The first thing that a driver wants to know.
        scheme: `${driveOnWords[driveOn]}。${scheme}`,
      }));
    return ok<PagedRecords<FaultCodeRecord>>({ records, total: records.length });
  });

  app.get(`${family}/vehicle-light/list`, async (request) => {
    cloud.requireAccount(request);
    const groups: Record<string, IndicatorLight[]> = {};
    for (const { colour, picture, name } of lights) {
      const icon = pictureAddress(request, `lights/${picture}.png`);
      // The first light of a colour creates its list; within a colour the lights keep the order of
      // the table.
      (groups[colour] ??= []).push({ icon, name });
    }
    return ok(groups);
  });

  app.get(`${family}/vehicle-manual/list`, async (request) => {
    cloud.requireAccount(request);
    // Ids are places in `manuals`, so reordering that table renumbers them.
    const records = manuals.map(({ file, title, published }, index): VehicleManualRecord => ({
      id: index + 1,
      title,
      url: pictureAddress(request, `manuals/${file}.webp`),
      fileSize: sizeOf(`cloud/pages/manuals/${file}.pdf`),
      createTime: published,
      content: pageAddress(request, `manuals/${file}.pdf`),
    }));
    return ok<PagedRecords<VehicleManualRecord>>({ records, total: records.length });
  });
};
export default guides;
