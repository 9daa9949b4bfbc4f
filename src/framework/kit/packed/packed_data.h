// Packed data assets: a payload compressed with BZip2 and then enciphered with RC4 under the password of the asset's
// class, with no header or checksum of its own. The design tables and the const-value XML are shipped this way.
#pragma once

#include "engine/assets/catalog.h"
#include "framework/kit/packed/bzip2.h"

#include <optional>

namespace DiroDA {

class PackedData : public engine::Asset {
public:
    static constexpr std::string_view Kind = "packed";

    PackedData() = default;
    // Takes the packed form, as it is stored in the content pack.
    explicit PackedData(ByteView packed) : Datas(std::in_place, packed.begin(), packed.end()) {}
    explicit PackedData(std::string_view packed) : Datas(std::in_place, packed.begin(), packed.end()) {}

    // The payload; nothing, with an error line, when the data is gone or damaged or the password is wrong.
    std::optional<Bytes> UnPackData() const;
    void PackDataFromFile(const std::string& fileName);
    void Dispose() { Datas.reset(); }
    bool IsReusable() const override { return false; }

    static Bytes Pack(ByteView payload, std::string_view password);
    static Bytes Compress(ByteView input) { return BZip2::Compress(input); }
    static Bytes Decompress(ByteView input) { return BZip2::Decompress(input); }

    std::optional<Bytes> Datas;

protected:
    static std::string DefaultPassword();

private:
    virtual std::string Password() const = 0;
};

// T is the concrete class, so that each has a password of its own.
template <class T>
class DataBasal : public PackedData {
public:
    using PackedData::PackedData;

    static std::shared_ptr<T> Read(const std::string& packFile) {
        return std::make_shared<T>(std::string_view(engine::Catalog::ReadPackFile(packFile)));
    }

    // The setting "default_password" until another has been set.
    static std::string DataEncPassWord() { return Chosen() ? *Chosen() : DefaultPassword(); }
    static void SetDataEncPassWord(std::string password) { Chosen() = std::move(password); }

private:
    std::string Password() const override { return DataEncPassWord(); }

    static std::optional<std::string>& Chosen() {
        static std::optional<std::string> password;
        return password;
    }
};

// One piece of a design table, or the const-value XML.
class BlobStream : public DataBasal<BlobStream> {
public:
    using DataBasal::DataBasal;
    static std::string VIBDataEncryptPassWord() { return DataEncPassWord(); }
};

// One injected assembly package.
class AssemblyStream : public DataBasal<AssemblyStream> {
public:
    using DataBasal::DataBasal;
    static std::string AssemblyEncPassWord() { return DataEncPassWord(); }
};

} // namespace DiroDA
